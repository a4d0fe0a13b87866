/*
 * Generates the event history from devices, gateways and upgrade tasks that have already been
 * seeded. It walks backwards from `now`, so times and ids fall together as the index rises. Fixed
 * patterns in the index decide which events belong to gateways, which have recovered and which are
 * grouped, while the shared random generator chooses the rest.
 */
import type { DeviceResource } from '../../../src/domain/device/device-resource.ts';
import type { EventResource } from '../../../src/domain/events/event-resource.ts';
import type { GatewayResource } from '../../../src/domain/gateways/gateway-resource.ts';
import type { UpgradeTask } from '../upgrade-task.ts';
import type { Random } from './random.ts';

type Kind = Pick<EventResource, 'event_type' | 'priority' | 'event_data'>;

const UPGRADE_FAILED = 'event.firmware.upgrade_failed';

const DEVICE_EVENTS: Kind[] = [
  { event_type: 'event.battery.low', priority: 'alarm', event_data: { threshold: 20 } },
  { event_type: 'event.status.offline', priority: 'alarm' },
  { event_type: 'event.status.online', priority: 'notice' },
  { event_type: 'event.display.update_failed', priority: 'alarm' },
  { event_type: 'event.temperature.abnormal', priority: 'critical' },
  { event_type: 'event.temperature.recover', priority: 'notice' },
  { event_type: UPGRADE_FAILED, priority: 'alarm' },
];

const GATEWAY_EVENTS: Kind[] = [
  { event_type: 'event.status.offline', priority: 'critical', event_data: { count: 24 } },
  { event_type: 'event.status.online', priority: 'notice' },
];

/** Events whose condition can recover automatically. */
const PASSING = ['event.status.offline', 'event.temperature.abnormal', 'event.battery.low'];

const ofDevice = ({ device_id, name, sn }: DeviceResource) => ({
  event_category: 'device',
  device_type: 'device',
  device_id,
  name,
  sn,
});

const ofGateway = ({ gateway_id, name, sn }: GatewayResource) => ({
  event_category: 'gateway',
  device_type: 'gateway',
  device_id: gateway_id,
  name,
  sn,
});

/** Describes a failed upgrade by its task and the first device that failed. */
function ofTask({ task_id, failure_count, subtask_count, subtasks }: UpgradeTask) {
  // Callers pass only tasks with failures, so a failed subtask is normally found. The empty object
  // satisfies the type and would leave the device fields undefined.
  const { device_id, name, sn } = subtasks.find(({ result }) => result === 'failed') ?? {};
  return {
    task_id,
    device_id,
    name,
    sn,
    event_data: { failed_count: failure_count, total_count: subtask_count },
  };
}

interface Fleet {
  devices: DeviceResource[];
  gateways: GatewayResource[];
  tasks: UpgradeTask[];
}

/** Newest first, as in server responses. Many events are from today, the oldest ones are about a month old. */
export function seedEvents(
  count: number,
  { devices, gateways, tasks }: Fleet,
  now: number,
  random: Random,
): EventResource[] {
  // A count of 0 is dropped as falsy, so `ofTask` gets only tasks in which something failed.
  const failedTasks = tasks.filter(({ failure_count }) => failure_count);
  let time = now;
  return Array.from({ length: count }, (_, index) => {
    // True for indexes 4, 13, 22 and so on.
    const isOfGateway = index % 9 === 4;
    const kind = random.pick(isOfGateway ? GATEWAY_EVENTS : DEVICE_EVENTS);
    const hasPassed = PASSING.includes(kind.event_type) && index % 5 === 3;
    // The gaps widen with the index: 120 to 9000 seconds at first, twice that at index 20. The gap
    // is never 0, which keeps the order strict.
    time -= Math.floor(random.between(120, 9000) * (1 + index / 20));
    // Later spreads override earlier ones. For a failed upgrade, the task's device replaces the
    // randomly picked one, so that event and task agree. Without failed tasks the picked device
    // stays. The first eight events are unchecked unless their condition has passed, so there is
    // something new to see.
    return {
      event_id: 90_000 - index,
      ...kind,
      ...(isOfGateway ? ofGateway(random.pick(gateways)) : ofDevice(random.pick(devices))),
      ...(kind.event_type === UPGRADE_FAILED && failedTasks.length > 0 && ofTask(random.pick(failedTasks))),
      checked: hasPassed || (index > 7 && random.next() < 0.7),
      ...(hasPassed && { checked_type: 'system' }),
      created_at: time,
      group_count: index % 6 === 1 ? random.between(2, 14) : 1,
    };
  });
}
