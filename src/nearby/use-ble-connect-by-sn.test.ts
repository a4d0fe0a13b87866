import { act, renderHook } from '@testing-library/react-native';
import { type BleConnectBySnOptions, useBleConnectBySn } from './use-ble-connect-by-sn';
import { A, B, startBle } from './wiring.fixture';

jest.mock('@/device-ops/wiring', () => jest.requireActual('./wiring.fixture'));
jest.useFakeTimers();
afterEach(() => jest.clearAllTimers());

async function open(options?: BleConnectBySnOptions, sn: string | undefined = A.sn) {
  const stack = await startBle();
  const connectBySn = jest.spyOn(stack.ble, 'connectBySn');
  const stopConnectBySn = jest.spyOn(stack.ble, 'stopConnectBySn');
  const hook = await renderHook((props: { sn?: string }) => useBleConnectBySn(props.sn, options), {
    initialProps: { sn },
  });
  const current = () => hook.result.current;
  const outcomes: unknown[] = [];
  const note = (outcome: unknown) => void outcomes.push(outcome);
  /** Doesn't wait for the connection. Its result or error is added to `outcomes`. */
  const connect = (signal?: AbortSignal) => void current().connect(signal).then(note, note);
  return { ...stack, hook, connectBySn, stopConnectBySn, current, connect, outcomes };
}

const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

describe('manual', () => {
  it('connects, shows the progress, and does not search again while connected', async () => {
    const onSuccess = jest.fn();
    const { current, connectBySn, connect, outcomes } = await open({ onSuccess });
    await act(async () => connect());
    expect(current().status).toBe('scanning');
    await pass(120);
    expect(current().status).toBe('connecting');
    await pass(1000);
    expect(current()).toMatchObject({ status: 'connected', peripheral: { id: A.peripheralId }, error: null });
    expect(outcomes).toEqual([true]);

    await act(() => current().connect());
    expect(connectBySn).toHaveBeenCalledTimes(1);
    expect(onSuccess.mock.calls.map(([{ id }, mode]) => [id, mode])).toEqual([
      [A.peripheralId, 'manual'],
      [A.peripheralId, 'manual'],
    ]);
  });

  it('reports a missing device in `error`, through `onError`, and by rejecting', async () => {
    const onError = jest.fn();
    const { current, deviceOf, connect, outcomes } = await open({
      scanTimeout: 2000,
      maxRetries: 0,
      onError,
    });
    deviceOf(A).isAwake = false;
    await act(async () => connect());
    await pass(3000);
    const notFound = expect.objectContaining({ name: 'PERIPHERAL_NOT_FOUND' });
    expect(current()).toMatchObject({ status: 'error', error: notFound });
    expect(onError).toHaveBeenCalledWith(notFound);
    expect(outcomes).toEqual([notFound]);
    await act(() => current().reset());
    expect(current()).toMatchObject({ status: 'idle', peripheral: null, error: null });
  });

  it.each(['cancel', 'signal'])('resolves with false when it is stopped by %s', async (means) => {
    const onError = jest.fn();
    const { current, connect, outcomes } = await open({ onError });
    const controller = new AbortController();
    await act(async () => connect(controller.signal));
    await act(() => (means === 'cancel' ? current().cancel() : controller.abort()));
    await pass(5000);
    expect(current()).toMatchObject({ status: 'idle', peripheral: null, error: null });
    expect(outcomes).toEqual([false]);
    expect(onError).not.toHaveBeenCalled();
  });

  it('resolves with false without a serial number', async () => {
    const { current, connectBySn } = await open(undefined, '');
    await expect(act(() => current().connect())).resolves.toBe(false);
    expect(connectBySn).not.toHaveBeenCalled();
  });

  it('finds the device when `cancel` and `connect` are called immediately after each other', async () => {
    const { current, deviceOf, connect, outcomes } = await open({ maxRetries: 0 });
    deviceOf(A).faults.ignoreConnects = true;
    await act(async () => connect());
    await pass(2000);
    deviceOf(A).faults.ignoreConnects = false;
    await act(async () => {
      current().cancel();
      connect();
    });
    await pass(10_000);
    expect(outcomes).toEqual([false, true]);
    expect(current()).toMatchObject({ status: 'connected', peripheral: { id: A.peripheralId }, error: null });
    expect(deviceOf(A).link).not.toBeNull();
  });

  it('ignores the late failure of a cancelled run', async () => {
    const onError = jest.fn();
    const { current, connectBySn, connect, outcomes } = await open({ onError });
    let failLate = () => {};
    connectBySn.mockImplementationOnce(
      () => new Promise((_, reject) => (failLate = () => reject(new Error('connect timeout')))),
    );
    await act(async () => {
      connect();
      current().cancel();
      connect();
    });
    await act(async () => failLate());
    expect([outcomes, current().status]).toEqual([[false], 'scanning']);
    expect(onError).not.toHaveBeenCalled();
  });

  it('stops when the screen unmounts', async () => {
    const { hook, radio, deviceOf, connect, outcomes } = await open();
    await act(async () => connect());
    await pass(130);
    await hook.unmount();
    await pass(10_000);
    expect(outcomes).toEqual([false]);
    expect([deviceOf(A).link, radio.events.listenerCount, jest.getTimerCount()]).toEqual([null, 6, 0]);
  });
});

describe('silent', () => {
  it('tries once after each change of the serial number, without showing progress or errors', async () => {
    const onError = jest.fn();
    const { current, hook, connectBySn, deviceOf } = await open({ silent: true, onError });
    deviceOf(A).isAwake = false;
    expect(connectBySn).toHaveBeenCalledTimes(1);
    expect(connectBySn.mock.calls[0]?.[1]).toMatchObject({ scanTimeout: 5000, maxRetries: 0 });
    expect(current().status).toBe('idle');
    await pass(6000);
    expect(current()).toMatchObject({ status: 'idle', error: null });
    expect(onError).not.toHaveBeenCalled();

    const searched = async (sn?: string) => {
      await hook.rerender({ sn });
      return connectBySn.mock.calls.map(([wanted]) => wanted);
    };
    expect(await searched(A.sn)).toEqual([A.sn]);
    expect(await searched(B.sn)).toEqual([A.sn, B.sn]);
    await pass(1000);
    expect(current()).toMatchObject({ status: 'connected', peripheral: { id: B.peripheralId } });
    await searched('');
    expect(await searched(A.sn)).toEqual([A.sn, B.sn, A.sn]);
  });

  it('is replaced by a manual run', async () => {
    const { current, connect, outcomes } = await open({ silent: true, maxRetries: 0 });
    // The silent run is about to connect the device, which then no longer advertises.
    await pass(130);
    await act(async () => connect());
    await pass(12_000);
    expect(outcomes).toEqual([true]);
    expect(current().status).toBe('connected');
  });

  it('continues after the screen has unmounted, without calling `onSuccess`', async () => {
    const onSuccess = jest.fn();
    const { hook, stopConnectBySn, deviceOf } = await open({ silent: true, onSuccess });
    await hook.unmount();
    await pass(1000);
    expect(stopConnectBySn).not.toHaveBeenCalled();
    expect(deviceOf(A).link).not.toBeNull();
    expect(onSuccess).not.toHaveBeenCalled();
  });
});
