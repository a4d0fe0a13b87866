import type { FleetIdentity } from '@dev/devices/fleet-identities';
import { FramedBehaviour } from '@dev/devices/framed-behaviour';
import type { DeviceFaults } from '@dev/devices/simulated-device';
import { createRandom } from '@dev/server/seed/random';
import { BleError } from './ble-error';
import { A, B, start } from './ble-stack.fixture';

jest.useFakeTimers();
afterEach(() => jest.clearAllTimers());

const RUNS = 200;
const STEPS = 14;
/** Longer than any timer that is pending at the end of a run. */
const QUIET_MS = 400_000;

/** Duplicated replies are left out: the app can't distinguish them from the reply to the next request. */
const FAULTS: DeviceFaults[] = [
  {},
  { dropAfterPackets: 2 },
  { dropAfterPackets: 5 },
  { dropAfterPackets: 4, hideDisconnects: true },
  { reply: { never: true } },
  { reply: { lateMs: 700 } },
  { reply: { lateMs: 5300 } },
  { reply: { pieceBytes: 5 } },
  { refuseConnects: 2 },
  { ignoreConnects: true },
  { hidden: true },
];

/** Creates two devices that reply with their own index, followed by the request. */
async function startUnderFire(seed: number) {
  const random = createRandom(seed);
  const stack = await start([A, B]);
  const { ble, radio, commander, protocol } = stack;
  const markOf = (device: FleetIdentity) => [A, B].indexOf(device);
  for (const device of [A, B]) {
    const answer = (request: number[]) => [markOf(device), ...request];
    radio.device(device.sn).behaviour = new FramedBehaviour({ answer });
  }
  let requests = 0;
  const exchange = async (device: FleetIdentity) => {
    requests += 1;
    const request = new Array<number>(random.between(1, 500)).fill(requests);
    const { peripheralId } = device;
    try {
      const reply = await commander.send(protocol.encodeFrame(request), { peripheralId });
      return `${reply}` === `${[markOf(device), ...request]}` ? 'right reply' : 'wrong reply';
    } catch (error) {
      return error instanceof BleError ? 'no reply' : 'not a BleError';
    }
  };
  const steps: ((device: FleetIdentity) => unknown)[] = [
    exchange,
    exchange,
    exchange,
    ({ sn }) => Object.assign(radio.device(sn), { faults: { ...random.pick(FAULTS) } }),
    ({ sn }) => radio.device(sn).link?.drop(),
    ({ sn }) => ble.connectBySn(sn, { maxRetries: random.between(0, 1), scanTimeout: 3000 }),
    ({ peripheralId }) => ble.disconnect(peripheralId),
    () => ble.stopConnectBySn(),
    () => radio.setState(random.pick(['off', 'on', 'on'])),
  ];
  const step = async () => random.pick(steps)(random.pick([A, B]));
  return { ...stack, random, exchange, step };
}

/** Runs random operations and faults. Returns the checks that failed. */
async function fire(seed: number): Promise<string[]> {
  const { ble, radio, random, exchange, step } = await startUnderFire(seed);
  const listeners = radio.events.listenerCount;
  const outcomes: unknown[] = [];
  const attempt = (work: Promise<unknown>) =>
    work.catch((error) => error).then((outcome) => outcomes.push(outcome));

  for (let count = 0; count < STEPS; count++) {
    void attempt(step());
    await jest.advanceTimersByTimeAsync(random.pick([0, 100, 2000, 12_000]));
  }
  await jest.advanceTimersByTimeAsync(QUIET_MS);
  const hasEnded = outcomes.length === STEPS;

  radio.setState('on');
  for (const { sn } of [A, B]) radio.device(sn).faults = {};
  void attempt(ble.connectBySn(A.sn).then(() => exchange(A)));
  await jest.advanceTimersByTimeAsync(QUIET_MS);
  const complaints = {
    'never settled': !hasEnded,
    'wrong reply': outcomes.includes('wrong reply'),
    'not a BleError': outcomes.includes('not a BleError'),
    'did not recover': outcomes.at(-1) !== 'right reply',
    'left listeners or timers': radio.events.listenerCount !== listeners || jest.getTimerCount() > 0,
  };
  return Object.entries(complaints).flatMap(([complaint, holds]) => (holds ? `${seed}: ${complaint}` : []));
}

it('never returns a wrong reply under random faults, and recovers when they end', async () => {
  const complaints: string[] = [];
  for (let seed = 0; seed < RUNS; seed++) complaints.push(...(await fire(seed)));
  expect(complaints).toEqual([]);
});
