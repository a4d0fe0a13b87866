import { act, renderHook } from '@testing-library/react-native';
import { run } from '@/ble/ble-stack.fixture';
import {
  type BleConnectedPeripheralOptions,
  useBleConnectedPeripheral,
} from './use-ble-connected-peripheral';
import { A, B, startBle } from './wiring.fixture';

jest.mock('@/device-ops/wiring', () => jest.requireActual('./wiring.fixture'));
jest.useFakeTimers();
afterEach(() => jest.clearAllTimers());

/** Renders the hook while A is connected. */
async function open(options: BleConnectedPeripheralOptions = {}) {
  const stack = await startBle();
  await run(stack.ble.connectBySn(A.sn));
  // Screens pass new callbacks with every render.
  const hook = await renderHook(() =>
    useBleConnectedPeripheral({ ...options, onDisconnect: (lost) => options.onDisconnect?.(lost) }),
  );
  const connect = jest.spyOn(stack.ble, 'connect');
  return { ...stack, hook, connect, current: () => hook.result.current };
}

const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

it('is updated when devices connect and disconnect', async () => {
  const onConnect = jest.fn();
  const onDisconnect = jest.fn();
  const { current, ble, deviceOf, hook } = await open({ onConnect, onDisconnect });
  expect(current()).toMatchObject({ isConnected: true, deviceName: A.bleName, peripheralId: A.peripheralId });
  await act(async () => deviceOf(A).link?.drop());
  expect(current()).toMatchObject({ peripheral: null, isConnected: false, rssi: null, connectedTime: null });
  expect(onDisconnect.mock.calls).toEqual([[expect.objectContaining({ id: A.peripheralId })]]);
  await act(() => run(ble.connectBySn(B.sn)));
  expect(current()).toMatchObject({ isConnected: true, peripheralId: B.peripheralId });
  expect(onConnect.mock.calls).toEqual([[expect.objectContaining({ id: B.peripheralId })]]);
  await hook.unmount();
  deviceOf(B).link?.drop();
  expect(onDisconnect).toHaveBeenCalledTimes(1);
});

it('is disconnected after Bluetooth has been switched off', async () => {
  const { current, radio } = await open();
  await act(async () => radio.events.emit('DidUpdateState', { state: 'off' }));
  expect(current().isConnected).toBe(false);
});

it('updates the signal by polling and on request', async () => {
  const { current, deviceOf } = await open({ enableRssiPolling: true });
  expect(current()).toMatchObject({ rssi: A.rssi, signal: 3 });
  deviceOf(A).rssi = -90;
  await pass(5100);
  expect(current()).toMatchObject({ rssi: -90, signal: 1, peripheral: { rssi: -90 } });
  deviceOf(A).rssi = -70;
  expect(await act(() => run(current().refreshRssi()))).toBe(-70);
  expect(current().rssi).toBe(-70);
});

describe('reconnecting', () => {
  it('starts automatically, and is retried after a failed attempt', async () => {
    const onReconnectStart = jest.fn();
    const onReconnectSuccess = jest.fn();
    const options = { enableAutoReconnect: true, onReconnectStart, onReconnectSuccess };
    const { current, deviceOf, connect } = await open(options);
    deviceOf(A).faults.refuseConnects = 4;
    await act(async () => deviceOf(A).link?.drop());
    expect(current()).toMatchObject({ peripheral: null, isReconnecting: true, reconnectAttempts: 1 });
    await pass(10_000);
    expect(current()).toMatchObject({ isConnected: true, isReconnecting: false, reconnectAttempts: 0 });
    expect(connect).toHaveBeenCalledTimes(2);
    expect(onReconnectStart.mock.calls.map(([{ id }, attempt]) => [id, attempt])).toEqual([
      [A.peripheralId, 1],
      [A.peripheralId, 2],
    ]);
    expect(onReconnectSuccess).toHaveBeenCalledTimes(1);
  });

  it('ignores the disconnect of another device', async () => {
    const onDisconnect = jest.fn();
    const { current, ble, deviceOf, connect } = await open({ enableAutoReconnect: true, onDisconnect });
    await act(() => run(ble.connectBySn(B.sn)));
    connect.mockClear();
    await act(async () => deviceOf(A).link?.drop());
    await pass(5000);
    expect(current()).toMatchObject({ isConnected: true, peripheralId: B.peripheralId });
    expect([onDisconnect, connect].map((fn) => fn.mock.calls.length)).toEqual([0, 0]);
  });

  it('ignores a second call while it is running, and reports when the last attempt has failed', async () => {
    const onReconnectFailed = jest.fn();
    const { current, deviceOf, connect } = await open({ maxReconnectAttempts: 1, onReconnectFailed });
    deviceOf(A).faults.refuseConnects = 99;
    await act(async () => deviceOf(A).link?.drop());
    expect(current().isReconnecting).toBe(false);
    await act(async () => {
      const first = current().reconnect();
      await expect(current().reconnect()).resolves.toBe(false);
      await expect(run(first)).resolves.toBe(false);
    });
    expect(connect).toHaveBeenCalledTimes(1);
    expect(onReconnectFailed).toHaveBeenCalledTimes(1);
  });

  it('is not tried while Bluetooth is off', async () => {
    const { current, radio, connect } = await open();
    await act(async () => radio.setState('off'));
    expect(await act(() => current().reconnect())).toBe(false);
    expect(connect).not.toHaveBeenCalled();
  });

  it.each([0, 99])('ends silently when the screen unmounts (%i refused attempts)', async (refuseConnects) => {
    const onReconnectFailed = jest.fn();
    const onReconnectSuccess = jest.fn();
    const options = { enableAutoReconnect: true, onReconnectFailed, onReconnectSuccess };
    const { deviceOf, connect, hook } = await open(options);
    deviceOf(A).faults.refuseConnects = refuseConnects;
    await act(async () => deviceOf(A).link?.drop());
    await hook.unmount();
    await pass(20_000);
    expect(connect).toHaveBeenCalledTimes(1);
    expect(onReconnectFailed).not.toHaveBeenCalled();
    expect(onReconnectSuccess).not.toHaveBeenCalled();
    expect(jest.getTimerCount()).toBe(0);
  });
});
