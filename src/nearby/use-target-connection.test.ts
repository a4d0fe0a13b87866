import { act, renderHook } from '@testing-library/react-native';
import { useTargetConnection } from './use-target-connection';
import { A, startBle } from './wiring.fixture';

jest.mock('@/device-ops/wiring', () => jest.requireActual('./wiring.fixture'));
jest.useFakeTimers();
afterEach(() => jest.clearAllTimers());

it('connects to the device, and disconnects when the screen unmounts', async () => {
  const { deviceOf } = await startBle();
  const onConnected = jest.fn();
  const { unmount } = await renderHook(() =>
    useTargetConnection({
      log: { connecting: '', connectFailed: '', disconnectFailed: '' },
      sn: A.sn,
      isWanted: true,
      missingText: 'error.connectionFailed',
      onConnected,
    }),
  );
  await act(() => jest.advanceTimersByTimeAsync(5000));
  expect(onConnected).toHaveBeenCalledWith(A.peripheralId, expect.any(AbortSignal));
  expect(deviceOf(A).link).not.toBeNull();
  await unmount();
  await jest.advanceTimersByTimeAsync(0);
  expect(deviceOf(A).link).toBeNull();
});
