import { useQuery } from '@tanstack/react-query';
import { AxiosError, type InternalAxiosRequestConfig } from 'axios';
import { act, fireEvent, renderRouter, screen } from 'expo-router/testing-library';
import { deviceQueryKeys } from '@/shell/queries/device-query-keys';
import { answer, Providers, pass, signIn } from '@/shell/screen.fixture';
import { useGatewayBinding } from '../data/use-gateway-binding';
import { GatewayBindingSheet } from './gateway-binding-sheet';

const onSuccess = jest.fn();
const fetchDevice = jest.fn(async () => 'the device');
let binding: ReturnType<typeof useGatewayBinding>;

function Page() {
  useQuery({ queryKey: deviceQueryKeys.detail('d1'), queryFn: fetchDevice });
  binding = useGatewayBinding({ deviceId: 'd1', onSuccess });
  return <GatewayBindingSheet binding={binding} />;
}

/** 25 gateways, the first of which has no id. */
const gateways = Array.from({ length: 25 }, (_, index) => ({
  gateway_id: index ? `g${index}` : '',
  sn: `sn${index}`,
  name: `Gateway ${index}`,
}));

const server = jest.fn(async (config: InternalAxiosRequestConfig) => {
  const { page, limit } = config.params;
  const data = {
    data: gateways.slice((page - 1) * limit, page * limit),
    pagination: { page, limit, total: gateways.length },
  };
  return { status: 200, data, statusText: '', headers: {}, config };
});
const answerOnce = (data: unknown) => server.mockImplementationOnce(answer(data));

const openSheet = async () => {
  await act(() => binding.openGatewayModal());
  await pass(1000);
};
const choose = async (name: string) => {
  await fireEvent.press(screen.getByText(name));
  await fireEvent.press(screen.getByText('Bind'));
  await pass(500);
};
const requests = () => server.mock.calls.map(([{ method, url }]) => `${method} ${url}`);

beforeEach(async () => {
  await signIn(server);
  await renderRouter({ _layout: Providers, index: Page });
  await pass(0);
});

it('requests the available gateways each time it opens, and the next page at the end of the list', async () => {
  expect(requests()).toEqual([]);
  await openSheet();
  expect(screen.queryByText('Gateway 0')).toBeNull();
  const size = { contentSize: { height: 1000, width: 1 }, layoutMeasurement: { height: 600, width: 1 } };
  for (const y of [375, 376]) {
    await fireEvent.scroll(screen.getByTestId('gateway-choices'), {
      nativeEvent: { ...size, contentOffset: { y, x: 0 } },
    });
  }
  await pass(100);
  expect(screen.getByText('Gateway 24')).toBeTruthy();
  await act(() => binding.closeGatewayModal());
  await pass(1000);
  await openSheet();
  expect(server.mock.calls.map(([{ params }]) => params.page)).toEqual([1, 2, 1]);
});

it.each([
  ['without a message', { success: [], errors: [], results: { success: 0, failed: 0 } }, 'Update failed'],
  [
    'with a message for the device',
    {
      success: [],
      errors: [{ message: 'x' }, { field: 'device_id', field_value: 'd1', message: 'Too far' }],
    },
    'Too far',
  ],
])(
  'shows an error, keeps the selection and reloads the device when the server rejects the binding %s',
  async (_, reply, text) => {
    await openSheet();
    answerOnce(reply);
    await choose('Gateway 3');
    expect(screen.getByText(text)).toBeTruthy();
    expect(binding).toMatchObject({
      gatewayModalVisible: true,
      selectedGatewayId: 'g3',
      isBindingGateway: false,
    });
    expect(onSuccess).not.toHaveBeenCalled();
    expect(fetchDevice).toHaveBeenCalledTimes(2);
  },
);

it('after a failed request, reloads the device and stays open, so that the user can try again', async () => {
  await openSheet();
  server.mockRejectedValueOnce(new AxiosError('broken'));
  await choose('Gateway 3');
  expect(binding.gatewayModalVisible).toBe(true);
  expect(fetchDevice).toHaveBeenCalledTimes(2);
  answerOnce({ success: ['d1'], errors: [] });
  await fireEvent.press(screen.getByText('Bind'));
  await pass(500);
  expect(binding.gatewayModalVisible).toBe(false);
  expect(onSuccess).toHaveBeenCalledTimes(1);
  expect(requests().slice(1)).toEqual(['post /gateways/g3/devices', 'post /gateways/g3/devices']);
});
