import { connectPickedPeripheral } from './connect-picked-peripheral';
import { A, B, C, startBle } from './wiring.fixture';

jest.mock('@/device-ops/wiring', () => jest.requireActual('./wiring.fixture'));
jest.useFakeTimers();
afterEach(() => jest.clearAllTimers());

async function open() {
  const stack = await startBle();
  void stack.ble.scan([], 1);
  await jest.advanceTimersByTimeAsync(1500);
  const connected = () => [A, B, C].filter((identity) => stack.deviceOf(identity).link);
  const pick = (id: string) => {
    const leaving = new AbortController();
    const outcome = connectPickedPeripheral(id, leaving.signal).then(
      () => 'connected',
      (error: Error) => error.name,
    );
    return { outcome, leave: () => leaving.abort() };
  };
  return { ...stack, connected, pick };
}

const pass = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds);

test('disconnects the previous device only after the picked one is connected', async () => {
  const { ble, deviceOf, connected, pick } = await open();
  pick(A.peripheralId);
  await pass(500);
  expect(connected()).toEqual([A]);

  deviceOf(B).faults.refuseConnects = 3;
  const failed = pick(B.peripheralId);
  await pass(5000);
  await expect(failed.outcome).resolves.toBe('CONNECT_FAILED');
  expect(connected()).toEqual([A]);

  const heard = jest.fn();
  ble.on('disconnect', heard);
  pick(B.peripheralId);
  await pass(500);
  expect(connected()).toEqual([B]);
  expect(heard).not.toHaveBeenCalled();
});

test('picking one of two connected devices disconnects the other and makes it the current one', async () => {
  const { ble, connected, pick } = await open();
  void ble.connect(A.peripheralId).then(() => ble.connect(B.peripheralId));
  await pass(500);
  expect(ble.getCurrentConnectedPeripheral()?.id).toBe(B.peripheralId);
  pick(A.peripheralId);
  await pass(500);
  expect(connected()).toEqual([A]);
  expect(ble.getCurrentConnectedPeripheral()?.id).toBe(A.peripheralId);
});

test('rejects with a failure, not a cancellation, when another caller stops all attempts', async () => {
  const { ble, pick } = await open();
  const picked = pick(A.peripheralId);
  await pass(20);
  void ble.stopConnectBySn();
  await pass(1000);
  await expect(picked.outcome).resolves.toBe('CONNECT_FAILED');
});

test('a cancelled attempt does not affect the next one', async () => {
  const { deviceOf, connected, pick } = await open();
  deviceOf(A).faults.ignoreConnects = true;
  const first = pick(A.peripheralId);
  await pass(50);
  first.leave();
  deviceOf(A).faults.ignoreConnects = false;
  const again = pick(A.peripheralId);
  await pass(1000);
  await expect(again.outcome).resolves.toBe('connected');

  const second = pick(B.peripheralId);
  await pass(20);
  second.leave();
  const third = pick(C.peripheralId);
  await pass(1000);
  await expect(third.outcome).resolves.toBe('connected');
  expect(connected()).toEqual([C]);
});
