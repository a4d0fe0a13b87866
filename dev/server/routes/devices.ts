/*
 * Serves searching, reading, changing and deleting devices. Routes for a single device go through
 * `findDevice`, which settles the device's deliveries first, and the search settles all devices
 * itself. Reads and changes answer with the result of `toDeviceResponse`, while the stored records
 * stay in the world, where they are changed in place or filtered out.
 */
import type { DeviceResource } from '../../../src/domain/device/device-resource.ts';
import { DEVICE_STATUSES, toDeviceResponse } from '../device-response.ts';
import { listOf, Refusal, text } from '../refusal.ts';
import type { Route } from '../routing.ts';
import { field, pageOf, searchRows, searchShape } from '../search.ts';
import type { World } from '../world.ts';

/**
 * The model options come from the devices at hand: models B, A and B give A and B. `searchRows`
 * therefore refuses a model that no device has, instead of finding nothing.
 */
const deviceFields = (devices: DeviceResource[]) => [
  field('name', 'text', ['like', 'eq']),
  field('sn', 'text', ['eq', 'like']),
  field('status', 'enum', ['eq', 'in'], DEVICE_STATUSES),
  field('model', 'enum', ['in', 'eq'], [...new Set(devices.map(({ model }) => model ?? ''))].sort()),
];

/**
 * Returns the stored object itself, so a change to it changes the world.
 */
export function findDevice(world: World, id?: string): DeviceResource {
  const device = world.devices.find(({ device_id }) => device_id === id);
  if (!device) throw new Refusal(404, 'device.not_found');
  world.deliveries.settle(device);
  return device;
}

/**
 * Deletes what it can instead of failing as a whole. For ids 1, 2 and 9, where 2 is undeletable
 * and 9 unknown, `success` is [1] and the results are total 3, success 1, failed 2.
 */
function deleteDevices(world: World, ids: string[]) {
  // Worked out before the list shrinks, as a deleted id would look unknown afterwards.
  const refused = ids.filter(
    (id) => world.undeletable.has(id) || !world.devices.some((one) => one.device_id === id),
  );
  const success = ids.filter((id) => !refused.includes(id));
  world.devices = world.devices.filter(({ device_id }) => !success.includes(device_id));
  return {
    success,
    errors: refused.map((id) => ({
      field: 'device_ids',
      field_value: id,
      message: 'device.status_conflict',
    })),
    results: { total: ids.length, success: success.length, failed: refused.length },
  };
}

function changeDevice(world: World, id: string | undefined, change: Partial<DeviceResource>) {
  const device = findDevice(world, id);
  // The device itself is left out, so saving its unchanged name passes.
  const isTaken = world.devices.some((one) => one !== device && one.name === change.name);
  if (change.name !== undefined && isTaken) throw new Refusal(409, 'device.already_exists');
  return toDeviceResponse(Object.assign(device, change));
}

export const deviceRoutes: Route[] = [
  {
    method: 'POST',
    path: '/devices/search',
    body: searchShape,
    answer: ({ world, body }) => {
      for (const device of world.devices) world.deliveries.settle(device);
      return pageOf(
        searchRows(world.devices.map(toDeviceResponse), deviceFields(world.devices), body),
        body.pagination,
      );
    },
  },
  {
    method: 'GET',
    path: '/devices/search/fields',
    answer: ({ world }) => ({ data: deviceFields(world.devices) }),
  },
  {
    method: 'DELETE',
    path: '/devices/batch',
    body: { device_ids: listOf(text) },
    answer: ({ world, body }) => deleteDevices(world, body.device_ids),
  },
  {
    method: 'GET',
    path: '/devices/:id',
    answer: ({ world, params: [id] }) => toDeviceResponse(findDevice(world, id)),
  },
  {
    method: 'PUT',
    path: '/devices/:id',
    body: { 'name?': text, 'description?': text },
    answer: ({ world, params: [id], body }) => changeDevice(world, id, body),
  },
  {
    method: 'DELETE',
    path: '/devices/:id',
    answer: ({ world, params: [id] }) => {
      // Unlike the batch route, this fails outright: 404 for an unknown id, 409 for an undeletable
      // device.
      const device = findDevice(world, id);
      if (world.undeletable.has(device.device_id)) throw new Refusal(409, 'device.status_conflict');
      world.devices = world.devices.filter((one) => one !== device);
      return {};
    },
  },
];
