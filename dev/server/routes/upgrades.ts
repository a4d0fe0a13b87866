import type { DeviceResource } from '../../../src/domain/device/device-resource.ts';
import type { OtaUpgradeResource } from '../../../src/domain/ota/ota-upgrade-resource.ts';
import { Refusal } from '../refusal.ts';
import type { Call, Route } from '../routing.ts';
import { field, pageOf, queryPage, searchRows, searchShape } from '../search.ts';
import { NEWEST_RELEASE } from '../seed/upgrades.ts';

const FIELDS = [
  field('task_type', 'enum', ['eq'], ['task.device.ota']),
  field('status', 'enum', ['eq'], ['pending', 'running', 'finished']),
  field('created_at', 'time', ['gte', 'lte']),
];

function upgradeOf({
  device_id,
  name,
  sn,
  model,
  firmware_version,
  online_status,
}: DeviceResource): OtaUpgradeResource {
  const offline = online_status === 'offline';
  return {
    device_id,
    name,
    sn,
    model,
    device_type: 'device',
    status: offline ? 'offline' : 'online',
    ota_status: offline ? 'blocked' : 'available',
    can_upgrade_now: !offline,
    ...(offline && { blocked_reason: 'ota.device_offline' }),
    current_firmware_version: firmware_version,
    target_firmware: NEWEST_RELEASE,
  };
}

function taskOf({ world, params: [id] }: Call) {
  const task = world.tasks.find(({ task_id }) => String(task_id) === id);
  if (!task) throw new Refusal(404, 'task.not_found');
  return task;
}

const withoutSubtasks = ({ subtasks: _, ...task }: Call['world']['tasks'][number]) => task;

export const upgradeRoutes: Route[] = [
  {
    method: 'GET',
    path: '/firmware/upgrades',
    paged: true,
    answer: ({ world, query }) => {
      const outdated = world.devices.filter((device) => device.firmware_version !== NEWEST_RELEASE.version);
      return pageOf(outdated.map(upgradeOf), queryPage(query));
    },
  },
  {
    method: 'POST',
    path: '/tasks/search',
    body: searchShape,
    answer: ({ world, body }) =>
      pageOf(searchRows(world.tasks.map(withoutSubtasks), FIELDS, body), body.pagination),
  },
  { method: 'GET', path: '/tasks/:id', answer: (call) => withoutSubtasks(taskOf(call)) },
  {
    method: 'GET',
    path: '/tasks/:id/subtasks',
    paged: true,
    answer: (call) => pageOf(taskOf(call).subtasks, queryPage(call.query)),
  },
];
