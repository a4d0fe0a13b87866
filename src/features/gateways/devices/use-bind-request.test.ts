import { act, renderHook } from '@testing-library/react-native';
import type { GatewayResource } from '@/domain/gateways/gateway-resource';
import { useBindRequest } from './use-bind-request';

const mockWarning = jest.fn();
jest.mock('@/ui/feedback/use-toast', () => ({ useToast: () => ({ warning: mockWarning }) }));

const buildGateway = (
  activation_status: GatewayResource['activation_status'] = 'active',
): GatewayResource => ({
  gateway_id: 'g1',
  sn: 'A',
  activation_status,
});

async function open(gateway?: GatewayResource) {
  const hook = await renderHook((shown?: GatewayResource) => useBindRequest(shown, 'bind'), {
    initialProps: gateway,
  });
  return { ...hook, isBinding: () => hook.result.current.isBinding };
}

test('a link with `action=bind` opens the modal once, as soon as the gateway has loaded', async () => {
  const { result, rerender, isBinding } = await open();
  expect(isBinding()).toBe(false);
  await rerender(buildGateway());
  expect(isBinding()).toBe(true);
  await act(() => result.current.endBinding());
  await rerender(buildGateway());
  expect(isBinding()).toBe(false);
  await act(() => result.current.startBinding());
  expect(isBinding()).toBe(true);

  await rerender(buildGateway('revoked'));
  await rerender(buildGateway('revoked'));
  expect([isBinding(), result.current.canBind]).toEqual([false, false]);
  expect(mockWarning).toHaveBeenCalledTimes(1);
});

test('for a revoked gateway, the link shows one warning and does not open the modal', async () => {
  const { rerender, isBinding } = await open(buildGateway('revoked'));
  await rerender(buildGateway('revoked'));
  expect(isBinding()).toBe(false);
  expect(mockWarning).toHaveBeenCalledTimes(1);
});
