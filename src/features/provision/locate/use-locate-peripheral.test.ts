import { act, renderHook } from '@testing-library/react-native';
import { CellularDeviceModel } from '@/device-model/cellular-device-model';
import { A, startBle } from '@/nearby/wiring.fixture';
import type { AddDeviceTarget } from '../target/add-device-target';
import { useLocatePeripheral } from './use-locate-peripheral';

jest.mock('@/device-ops/wiring', () => jest.requireActual('@/nearby/wiring.fixture'));
const mockRead = jest.fn();
jest.mock('@/nearby/use-device-read', () => ({ useDeviceRead: () => ({ read: mockRead }) }));
jest.useFakeTimers();
afterEach(() => jest.clearAllTimers());

const target: AddDeviceTarget = { source: 'qr', sn: A.sn, targetType: 'wifiDevice' };
const deviceInfo = { sn: A.sn, communicateType: 'lora' };

const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

/** With `isScanned`, a scan has just found the device. */
async function open({ isScanned = false } = {}) {
  const stack = await startBle();
  if (isScanned) {
    await stack.ble.scan([], 1);
    await jest.advanceTimersByTimeAsync(1000);
  }
  const props = {
    target,
    updateSharedState: jest.fn(),
    onNext: jest.fn(),
    setShouldReconnect: jest.fn(),
  };
  const scan = jest.spyOn(stack.radio, 'scan');
  const hook = await renderHook(() => useLocatePeripheral(props));
  return { ...stack, ...props, hook, scan, current: () => hook.result.current };
}

test('retry after a failed read uses the existing connection', async () => {
  const { current, scan, setShouldReconnect, updateSharedState, onNext } = await open();
  mockRead.mockRejectedValueOnce(new Error('Device Data is invalid'));
  expect(current().phase).toBe('locating');
  await pass(1000);
  expect(current()).toMatchObject({ phase: 'connectFailed', errorMessage: 'Device Data is invalid' });
  expect(setShouldReconnect.mock.calls).toEqual([[true], [false]]);

  mockRead.mockResolvedValueOnce({ deviceInfo, deviceModel: {} });
  await act(async () => current().retry());
  await pass(100);
  expect(onNext).toHaveBeenCalledTimes(1);
  expect(scan).toHaveBeenCalledTimes(1);
  expect(updateSharedState).toHaveBeenCalledWith({
    selectedPeripheral: expect.objectContaining({ id: A.peripheralId }),
    deviceInfo,
    deviceModel: {},
    // The type that the device reports, not the one from its serial number.
    target: { ...target, targetType: 'loraDevice' },
  });
});

test('shows an error for a cellular device, which the wizard cannot set up', async () => {
  const { current, onNext } = await open();
  mockRead.mockResolvedValueOnce({ deviceInfo: { sn: A.sn }, deviceModel: new CellularDeviceModel() });
  await pass(1000);
  expect(current()).toMatchObject({ errorMessage: 'This device model is not supported' });
  expect(onNext).not.toHaveBeenCalled();
});

test('connects to a device from the last scan without a search, unless it no longer responds', async () => {
  mockRead.mockResolvedValue({ deviceInfo, deviceModel: {} });
  const near = await open({ isScanned: true });
  await pass(500);
  expect([near.onNext.mock.calls.length, near.scan.mock.calls.length]).toEqual([1, 0]);

  const far = await open({ isScanned: true });
  far.deviceOf(A).isAwake = false;
  await pass(9900);
  expect([far.current().phase, far.scan.mock.calls.length]).toEqual(['connecting', 0]);
  far.deviceOf(A).isAwake = true;
  await pass(1000);
  expect([far.onNext.mock.calls.length, far.scan.mock.calls.length]).toEqual([1, 1]);
});

test('reports after 15 s that the device was not found, and does not search again', async () => {
  const { current, deviceOf, scan, setShouldReconnect } = await open();
  deviceOf(A).isAwake = false;
  await pass(14_900);
  expect(current().phase).toBe('locating');
  await pass(200);
  expect(current().phase).toBe('notFound');
  await pass(20_000);
  expect(scan).toHaveBeenCalledTimes(1);
  expect(setShouldReconnect).not.toHaveBeenCalled();
});

test.each([
  ['during the search', 20],
  ['while connecting', 150],
  ['while reading', 1000],
])('changes nothing after the page was left %s', async (_, ms) => {
  const { hook, deviceOf, updateSharedState, onNext } = await open();
  let answer = (_read: unknown) => {};
  mockRead.mockReturnValue(new Promise((resolve) => (answer = resolve)));
  await pass(ms);
  await hook.unmount();
  answer({ deviceInfo, deviceModel: {} });
  await pass(20_000);
  expect([updateSharedState.mock.calls, onNext.mock.calls]).toEqual([[], []]);
  expect(deviceOf(A).link !== null).toBe(ms === 1000);
});
