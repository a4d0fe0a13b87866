import { act, renderHook, screen } from '@testing-library/react-native';
import type { ComponentType, PropsWithChildren } from 'react';
import { BleError } from '@/ble/ble-error';
import { UIKitProvider } from '@/ui/kit/ui-kit-provider';
import { type BleConnectionGuardOptions, useBleConnectionGuard } from './use-ble-connection-guard';

jest.useFakeTimers();
afterEach(() => jest.clearAllTimers());

async function open(
  options: Partial<BleConnectionGuardOptions> = {},
  wrapper: ComponentType<PropsWithChildren> = UIKitProvider,
) {
  const connect = jest.fn(async (): Promise<unknown> => true);
  const afterConnect = jest.fn(async () => {});
  const guard = { bleStatus: 'idle', isConnected: false, connect, afterConnect, ...options } as const;
  const hook = await renderHook(() => useBleConnectionGuard(guard), { wrapper });
  return { hook, current: () => hook.result.current, connect, afterConnect };
}

const texts = () => ['Connecting...', 'Operation successful'].filter((text) => screen.queryByText(text));
const settleToasts = () => act(() => jest.advanceTimersByTimeAsync(500));

it.each([
  { bleStatus: 'scanning', isConnected: true, runs: 0, asks: false },
  { bleStatus: 'connecting', isConnected: false, runs: 0, asks: false },
  { bleStatus: 'idle', isConnected: true, runs: 1, asks: false },
  { bleStatus: 'found', isConnected: false, runs: 0, asks: true },
] as const)(
  'status $bleStatus, connected $isConnected: runs the action $runs times, asks to connect: $asks',
  async (given) => {
    const { current } = await open(given);
    const action = jest.fn(() => 'done');
    const result = await act(async () => current().withBleConnection(action));
    expect(result).toBe(given.runs ? 'done' : undefined);
    expect(action).toHaveBeenCalledTimes(given.runs);
    expect(current().bleGuideModalVisible).toBe(given.asks);
  },
);

it('connects, reads the device, and then runs the last requested action', async () => {
  const steps: string[] = [];
  const step = (name: string) => async () => void steps.push(name);
  const { current } = await open({ connect: step('connect'), afterConnect: step('read') });
  await act(async () => {
    current().withBleConnection(step('restart'));
    current().withBleConnection(step('reset'));
  });
  await act(() => current().handleBleConnect());
  expect(steps).toEqual(['connect', 'read', 'reset']);
  expect(current().bleGuideModalVisible).toBe(false);
  await settleToasts();
  expect(texts()).toEqual([]);

  await act(() => current().handleBleConnect());
  await settleToasts();
  expect(steps.slice(3)).toEqual(['connect', 'read']);
  expect(texts()).toEqual(['Operation successful']);
});

it('shows the error and discards the action when connecting fails', async () => {
  const connect = jest.fn().mockRejectedValueOnce(BleError.create('PERIPHERAL_NOT_FOUND'));
  const { current } = await open({ connect });
  const action = jest.fn();
  await act(async () => current().withBleConnection(action));
  await act(() => current().handleBleConnect());
  await settleToasts();
  expect(screen.getByText('Connection failed, Bluetooth device not found')).toBeTruthy();
  expect(texts()).toEqual([]);
  await act(() => current().handleBleConnect());
  expect(action).not.toHaveBeenCalled();
});

it('ends silently when connecting is cancelled', async () => {
  let cancel = () => {};
  const connect = () => new Promise((resolve) => (cancel = () => resolve(false)));
  const { current, afterConnect } = await open({ connect });
  const action = jest.fn();
  await act(async () => current().withBleConnection(action));
  await act(async () => void current().handleBleConnect());
  expect(texts()).toEqual(['Connecting...']);
  await act(async () => cancel());
  await settleToasts();
  expect(texts()).toEqual([]);
  expect([action, afterConnect].map((fn) => fn.mock.calls.length)).toEqual([0, 0]);
});

it.each([
  { end: 'succeeds', settle: (read: PromiseWithResolvers<void>) => read.resolve() },
  { end: 'fails', settle: (read: PromiseWithResolvers<void>) => read.reject(new Error('No answer')) },
])(
  'runs no action and shows no message when the screen unmounts during a read that then $end',
  async ({ settle }) => {
    const read = Promise.withResolvers<void>();
    let isScreenOpen = true;
    // The toasts outlive the screen.
    const wrapper = ({ children }: PropsWithChildren) => (
      <UIKitProvider>{isScreenOpen && children}</UIKitProvider>
    );
    const { current, hook } = await open({ afterConnect: () => read.promise }, wrapper);
    const action = jest.fn();
    await act(async () => current().withBleConnection(action));
    await act(async () => void current().handleBleConnect());
    expect(texts()).toEqual(['Connecting...']);
    isScreenOpen = false;
    await hook.rerender(undefined);
    await settleToasts();
    expect(texts()).toEqual([]);
    await act(async () => settle(read));
    await settleToasts();
    expect(screen.queryByText('No answer')).toBeNull();
    expect(action).not.toHaveBeenCalled();
  },
);
