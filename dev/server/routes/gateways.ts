import type { GatewayResource } from '../../../src/domain/gateways/gateway-resource.ts';
import { listOf, Refusal, text } from '../refusal.ts';
import type { Route } from '../routing.ts';
import { field, pageOf, queryPage, searchRows, searchShape } from '../search.ts';
import type { World } from '../world.ts';

const FIELDS = [field('name', 'text', ['like', 'eq']), field('sn', 'text', ['eq', 'like'])];

/** List rows lack what only the detail carries. */
function row(world: World, gateway: GatewayResource): GatewayResource {
  const { network: _network, telemetry: _telemetry, ...rest } = gateway;
  return {
    ...rest,
    device_count: world.devices.filter((one) => one.gateway_id === gateway.gateway_id).length,
  };
}

const rows = (world: World) => world.gateways.map((gateway) => row(world, gateway));

function findGateway(world: World, id?: string): GatewayResource {
  const gateway = world.gateways.find(({ gateway_id }) => gateway_id === id);
  if (!gateway) throw new Refusal(404, 'gateway.not_found');
  return gateway;
}

function bindDevices(world: World, { gateway_id }: GatewayResource, ids: string[]) {
  const free = world.devices.filter(
    (one) => ids.includes(one.device_id) && one.gateway_association_status === 'unbound',
  );
  for (const device of free) Object.assign(device, { gateway_id, gateway_association_status: 'bound' });
  const success = free.map(({ device_id }) => device_id);
  const errors = ids
    .filter((id) => !success.includes(id))
    .map((id) => ({ field: 'device_id', field_value: id, message: 'error.deviceStatusConflict' }));
  return { success, errors, results: { total: ids.length, success: success.length, failed: errors.length } };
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
    answer: ({ world, params: [id] }) => {
      const gateway = findGateway(world, id);
      return { ...gateway, ...row(world, gateway) };
    },
  },
  {
    method: 'GET',
    path: '/gateways/available',
    paged: true,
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
];
