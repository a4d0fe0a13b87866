/*
 * Offers the world's firmware release to devices and gives access to the upgrade tasks.
 * `checkUpgrade` tells a caller whether the release is newer than the version it reports, and
 * `startUpgrades` validates a list of devices before it hands their ids to `world.upgrades`. Tasks
 * are searched and read without their subtasks, which have a paged route of their own.
 */
import { compareVersion } from '../../../src/core/helpers/compare-version.ts';
import { checkShape, invalidRequest, listOf, Refusal, record, text } from '../refusal.ts';
import type { Call, Route } from '../routing.ts';
import { field, pageOf, queryPage, searchRows, searchShape } from '../search.ts';

const FIELDS = [
  field('task_type', 'enum', ['eq'], ['task.device.ota']),
  field('status', 'enum', ['eq'], ['pending', 'running', 'finished']),
  field('created_at', 'time', ['gte', 'lte']),
];

/** Older servers silently ignore any further devices. */
const MOST_DEVICES = 100;

/**
 * `text` is tested first, so the comparison sees nothing but text. "v1.0.5" passes, "V1.0.5"
 * doesn't.
 */
const lowerCase = (value: unknown) => text(value) && value === String(value).toLowerCase();

function startUpgrades({ world, body }: Call) {
  const devices: { device_id: string }[] = body.devices;
  // The route's shape only asks for a list of records, so each entry is checked here before its id
  // is read. All checks precede `start`, so one bad entry refuses the whole request.
  for (const device of devices) checkShape('a device to upgrade', device, { device_id: text });
  const ids = devices.map(({ device_id }) => device_id);
  if (ids.length > MOST_DEVICES) throw invalidRequest(`${ids.length} devices in one request`);
  // A set drops duplicates: the ids 1, 2 and 1 leave a size of 2, which is less than 3.
  if (new Set(ids).size < ids.length) throw invalidRequest('a device is named twice');
  return world.upgrades.start(world, ids);
}

/** Compares with the version that the device reported to the app, not with the server's record. */
function checkUpgrade({ world, body }: Call) {
  const { release } = world;
  const device = world.devices.find(({ sn }) => sn === body.sn);
  if (!device) throw new Refusal(404, 'device.not_found');
  // A result of 0 also means no offer, so a device isn't offered the version it already runs.
  if (compareVersion(body.firmware_version, release.version) >= 0) return { available: false };
  const isChinese = body.language === 'zh-CN';
  return {
    available: true,
    firmware: {
      model: device.model,
      version: release.version,
      release_notes: isChinese ? release.notes.release_notes_cn : release.notes.release_notes_en,
      size: release.file.length,
      release_at: release.releasedAt,
      url: release.path,
      md5: release.md5,
    },
  };
}

/**
 * The id from the path is text, so the task's id is converted before comparing.
 */
function taskOf({ world, params: [id] }: Call) {
  const task = world.tasks.find(({ task_id }) => String(task_id) === id);
  if (!task) throw new Refusal(404, 'task.not_found');
  return task;
}

/**
 * Returns a copy; the stored task keeps its subtasks.
 */
const withoutSubtasks = ({ subtasks: _, ...task }: Call['world']['tasks'][number]) => task;

export const upgradeRoutes: Route[] = [
  {
    method: 'GET',
    path: '/firmware/upgrades',
    paged: true,
    answer: ({ world, query }) => pageOf(world.upgrades.list(world), queryPage(query)),
  },
  {
    method: 'POST',
    path: '/firmware/upgrades',
    body: { devices: listOf(record) },
    answer: startUpgrades,
  },
  {
    method: 'POST',
    path: '/firmware/check-upgrade',
    body: {
      sn: text,
      firmware_version: lowerCase,
      hardware_version: lowerCase,
      language: (value) => value === 'en-US' || value === 'zh-CN',
    },
    answer: checkUpgrade,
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
