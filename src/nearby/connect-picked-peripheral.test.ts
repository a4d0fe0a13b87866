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

test('the device before is let go when the picked one is there, and not before', async () => {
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

test('of two connected devices the picked one is spoken to from then on', async () => {
  const { ble, connected, pick } = await open();
  void ble.connect(A.peripheralId).then(() => ble.connect(B.peripheralId));
  await pass(500);
  expect(ble.getCurrentConnectedPeripheral()?.id).toBe(B.peripheralId);
  pick(A.peripheralId);
  await pass(500);
  expect(connected()).toEqual([A]);
  expect(ble.getCurrentConnectedPeripheral()?.id).toBe(A.peripheralId);
});

test('a pick that somebody else’s stop has ended has failed, and was not cancelled', async () => {
  const { ble, pick } = await open();
  const picked = pick(A.peripheralId);
  await pass(20);
  void ble.stopConnectBySn();
  await pass(1000);
  await expect(picked.outcome).resolves.toBe('CONNECT_FAILED');
});

test('a pick that was given up gets in nobody else’s way', async () => {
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
