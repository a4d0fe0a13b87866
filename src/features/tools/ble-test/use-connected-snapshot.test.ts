import { act, renderHook } from '@testing-library/react-native';
import { BleError } from '@/ble/ble-error';
import { run } from '@/ble/ble-stack.fixture';
import { A, startBle } from '@/nearby/wiring.fixture';
import { useConnectedSnapshot } from './use-connected-snapshot';

jest.mock('@/device-ops/wiring', () => jest.requireActual('@/nearby/wiring.fixture'));
let mockIsFocused = true;
jest.mock('expo-router', () => ({ useIsFocused: () => mockIsFocused }));
const mockError = jest.fn();
jest.mock('@/ui/feedback/use-toast', () => ({ useToast: () => ({ error: mockError }) }));

jest.useFakeTimers();
const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

test('polls the signal while the page is focused and the device is connected', async () => {
  const { ble, deviceOf } = await startBle();
  const { result, rerender } = await renderHook(useConnectedSnapshot);
  expect(result.current.peripheral).toBeNull();
  const read = jest.spyOn(ble, 'getSignal');
  await act(async () => result.current.refresh());
  expect(read).not.toHaveBeenCalled();

  /** On another page, from which the user comes back. */
  const connect = async () => {
    mockIsFocused = false;
    await rerender({});
    await act(() => run(ble.connectBySn(A.sn)));
    await pass(5000);
    mockIsFocused = true;
    await rerender({});
  };
  await connect();
  expect(read).not.toHaveBeenCalled();
  expect(result.current.peripheral).toMatchObject({ name: A.bleName, connected: true });

  deviceOf(A).rssi = -90;
  await pass(5100);
  expect(result.current.peripheral).toMatchObject({ rssi: -90, signal: 1 });
  read.mockRejectedValueOnce(new Error('readRSSI timeout'));
  await pass(5000);
  expect(result.current.peripheral?.connected).toBe(true);
  deviceOf(A).link?.drop();
  await pass(5000);
  expect(result.current.peripheral).toBeNull();

  await connect();
  expect(result.current.peripheral?.connected).toBe(true);
  // The phone has missed the disconnect.
  read.mockRejectedValueOnce(BleError.create('NOT_CONNECTED_PERIPHERAL', 'Peripheral not found'));
  await pass(5000);
  expect(result.current.peripheral).toBeNull();
  expect(mockError).not.toHaveBeenCalled();
});
