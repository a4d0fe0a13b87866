import type { GatewayResource } from '../../../src/domain/gateways/gateway-resource.ts';
import { Refusal } from '../refusal.ts';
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
      const gateway = world.gateways.find(({ gateway_id }) => gateway_id === id);
      if (!gateway) throw new Refusal(404, 'gateway.not_found');
      return { ...gateway, ...row(world, gateway) };
    },
  },
];
