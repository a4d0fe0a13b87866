/*
 * Serves gateways and the devices bound to them. The link is kept on the device, as `gateway_id`
 * and `gateway_association_status`, so device lists and counts are worked out from `world.devices`
 * on each request. Binding and releasing write both fields together and report the outcome per id
 * through `summarize`. Lists are built with `row`, the single read with `detail`.
 */
import type { DeviceResource } from '../../../src/domain/device/device-resource.ts';
import type { GatewayResource } from '../../../src/domain/gateways/gateway-resource.ts';
import { DEVICE_STATUSES, toDeviceResponse } from '../device-response.ts';
import { listOf, Refusal, text } from '../refusal.ts';
import type { Route } from '../routing.ts';
import { field, pageOf, queryPage, searchRows, searchShape } from '../search.ts';
import type { World } from '../world.ts';

const FIELDS = [field('name', 'text', ['like', 'eq']), field('sn', 'text', ['eq', 'like'])];

const DEVICE_FIELDS = [
  ...FIELDS,
  field('status', 'enum', ['eq', 'in'], DEVICE_STATUSES),
  field('signal_level', 'enum', ['in'], ['good', 'medium', 'poor', 'none']),
];

/**
 * A device with any other status counts in the total alone, so these counts needn't add up to it.
 */
const COUNTED_STATUSES = ['online', 'offline', 'alarm', 'inactive', 'revoked'];

/**
 * A device that isn't online has no signal, whatever value is stored. Both bounds are exclusive:
 * -84 is good, -85 and -101 are medium, -102 is poor.
 */
const signalLevelOf = ({ online_status, telemetry }: DeviceResource) => {
  const rssi = online_status === 'online' ? telemetry?.lora_rssi : undefined;
  if (rssi == null) return 'none';
  return rssi > -85 ? 'good' : rssi > -102 ? 'medium' : 'poor';
};

/**
 * `signal_level` isn't stored on the device. It is added here so that the device search of a
 * gateway can filter by it.
 */
const devicesOf = (world: World, { gateway_id }: GatewayResource) =>
  world.devices
    .filter((device) => device.gateway_id === gateway_id)
    .map((device) => ({ ...toDeviceResponse(device), signal_level: signalLevelOf(device) }));

/** `network` and `telemetry` are only part of the detail response. */
function row(world: World, gateway: GatewayResource): GatewayResource {
  // Makes a copy rather than deleting the two, so the stored gateway keeps them for `detail`.
  const { network: _network, telemetry: _telemetry, ...rest } = gateway;
  return { ...rest, device_count: devicesOf(world, gateway).length };
}

function detail(world: World, gateway: GatewayResource): GatewayResource {
  const devices = devicesOf(world, gateway);
  // Each counted status gets an entry, even at 0: two online devices and one offline give a total
  // of 3, online 2, offline 1 and 0 for the others.
  const by_status = Object.fromEntries(
    COUNTED_STATUSES.map((status) => [status, devices.filter((one) => one.status === status).length]),
  );
  // The stored gateway brings `network` and `telemetry`, and `row` adds the device count.
  return { ...gateway, ...row(world, gateway), device_status_counts: { total: devices.length, by_status } };
}

const rows = (world: World) => world.gateways.map((gateway) => row(world, gateway));

function findGateway(world: World, id?: string): GatewayResource {
  const gateway = world.gateways.find(({ gateway_id }) => gateway_id === id);
  if (!gateway) throw new Refusal(404, 'gateway.not_found');
  return gateway;
}

/**
 * An id that wasn't changed is an error with the same message, whatever the reason. For ids 1, 2
 * and 3 with only 2 changed, the results are total 3, success 1, failed 2.
 */
function summarize(ids: string[], changed: DeviceResource[]) {
  const success = changed.map(({ device_id }) => device_id);
  const errors = ids
    .filter((id) => !success.includes(id))
    .map((id) => ({ field: 'device_id', field_value: id, message: 'device.status_conflict' }));
  return { success, errors, results: { total: ids.length, success: success.length, failed: errors.length } };
}

/**
 * A device that is already bound is left alone, even if it is bound to this gateway, and ends up
 * among the errors. The same goes for one without an association status, such as a newly added
 * WiFi device.
 */
function bindDevices(world: World, { gateway_id }: GatewayResource, ids: string[]) {
  const free = world.devices.filter(
    (one) => ids.includes(one.device_id) && one.gateway_association_status === 'unbound',
  );
  for (const device of free) Object.assign(device, { gateway_id, gateway_association_status: 'bound' });
  return summarize(ids, free);
}

/**
 * Devices of another gateway and undeletable ones are skipped and reported as errors.
 */
function releaseDevices(world: World, { gateway_id }: GatewayResource, ids: string[]) {
  const released = world.devices.filter(
    (one) =>
      ids.includes(one.device_id) && one.gateway_id === gateway_id && !world.undeletable.has(one.device_id),
  );
  for (const device of released) {
    device.gateway_id = undefined;
    device.gateway_association_status = 'unbound';
  }
  return summarize(ids, released);
}

function deleteGateway(world: World, gateway: GatewayResource) {
  releaseDevices(
    world,
    gateway,
    devicesOf(world, gateway).map(({ device_id }) => device_id),
  );
  world.gateways = world.gateways.filter((one) => one !== gateway);
  return {};
}

export const gatewayRoutes: Route[] = [
  {
    method: 'GET',
    path: '/gateways',
    paged: true,
    answer: ({ world, query }) => pageOf(rows(world), queryPage(query)),
  },
  {
    method: 'POST',
    path: '/gateways/search',
    body: searchShape,
    answer: ({ world, body }) => pageOf(searchRows(rows(world), FIELDS, body), body.pagination),
  },
  {
    method: 'GET',
    path: '/gateways/:id',
    answer: ({ world, params: [id] }) => detail(world, findGateway(world, id)),
  },
  {
    method: 'PUT',
    path: '/gateways/:id',
    body: { 'name?': text, 'description?': text },
    answer: ({ world, params: [id], body }) => Object.assign(findGateway(world, id), body),
  },
  {
    method: 'DELETE',
    path: '/gateways/:id',
    answer: ({ world, params: [id] }) => deleteGateway(world, findGateway(world, id)),
  },
  {
    method: 'GET',
    path: '/gateways/available',
    paged: true,
    // Its place after `/gateways/:id` does no harm, because `findRoute` prefers the matching path
    // with the fewest parameters over the first one.
    answer: ({ world, query }) =>
      pageOf(
        rows(world).filter(({ activation_status }) => activation_status === 'active'),
        queryPage(query),
      ),
  },
  {
    method: 'POST',
    path: '/gateways/:id/devices',
    body: { device_ids: listOf(text) },
    answer: ({ world, params: [id], body }) => bindDevices(world, findGateway(world, id), body.device_ids),
  },
  {
    method: 'POST',
    path: '/gateways/:id/devices/search',
    body: searchShape,
    answer: ({ world, params: [id], body }) =>
      pageOf(searchRows(devicesOf(world, findGateway(world, id)), DEVICE_FIELDS, body), body.pagination),
  },
  {
    method: 'GET',
    path: '/gateways/:id/devices/search/fields',
    answer: () => ({ data: DEVICE_FIELDS }),
  },
  {
    method: 'GET',
    path: '/gateways/:id/devices/available',
    paged: true,
    // Offers the devices that `bindDevices` would accept, so both must test for the same status.
    answer: ({ world, query }) =>
      pageOf(
        world.devices.filter((one) => one.gateway_association_status === 'unbound').map(toDeviceResponse),
        queryPage(query),
      ),
  },
  {
    method: 'DELETE',
    path: '/gateways/:id/devices/batch',
    body: { device_ids: listOf(text) },
    answer: ({ world, params: [id], body }) => releaseDevices(world, findGateway(world, id), body.device_ids),
  },
  {
    method: 'DELETE',
    path: '/gateways/:id/devices/:device',
    answer: ({ world, params: [id, device = ''] }) => {
      // A batch of one. `releaseDevices` reports a refusal instead of throwing, so an empty
      // `success` has to become a 409 here.
      const { success } = releaseDevices(world, findGateway(world, id), [device]);
      if (!success.length) throw new Refusal(409, 'device.status_conflict');
      return {};
    },
  },
];
