import { act, renderHook } from '@testing-library/react-native';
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

  // The user goes to another page to connect, and comes back.
  mockIsFocused = false;
  await rerender({});
  await act(() => run(ble.connectBySn(A.sn)));
  await pass(5000);
  expect(read).not.toHaveBeenCalled();
  mockIsFocused = true;
  await rerender({});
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
  expect(mockError).not.toHaveBeenCalled();
});

test('shows a device as not connected also when the phone has missed the disconnect', async () => {
  const { ble, radio } = await startBle();
  await run(ble.connectBySn(A.sn));
  const { result } = await renderHook(useConnectedSnapshot);
  expect(result.current.peripheral?.connected).toBe(true);
  jest.spyOn(radio, 'readRSSI').mockRejectedValue('Peripheral not connected');
  await pass(5000);
  expect(result.current.peripheral).toBeNull();
});
