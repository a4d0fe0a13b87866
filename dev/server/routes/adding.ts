/*
 * Answers the two requests that register a device or a gateway in the shared world. A route picks
 * the name, falling back to the serial number, and hands over to a helper that checks the serial
 * number against the seeded models, reuses a record already known under it, resets its state and
 * puts the result at the front of the world's list. The reply carries a freshly drawn token, which
 * isn't stored on the record.
 */
import { randomBytes } from 'node:crypto';
import type { DeviceResource } from '../../../src/domain/device/device-resource.ts';
import type { GatewayResource } from '../../../src/domain/gateways/gateway-resource.ts';
import { Refusal, text } from '../refusal.ts';
import type { Route } from '../routing.ts';
import { GATEWAY_MODEL, SCREEN_MODELS } from '../seed/models.ts';
import type { World } from '../world.ts';

/** Devices store at most 64 bytes of the URL path that contains the token, which leaves 29 bytes for the token. */
const createToken = () => randomBytes(14).toString('hex');

/**
 * The serial number must start with the model's prefix and carry its part code as the 13th to 15th
 * characters. Curried, so that the result can go straight to `find`.
 */
const isOf = (sn: string) => (model: { prefix: string; part: string }) =>
  sn.startsWith(model.prefix) && sn.slice(12, 15) === model.part;

/**
 * The highest id plus one: "1", "2" and "7" give "8", and an empty list gives "1" because of the
 * 0. Ids must be numeric strings.
 */
const nextId = (ids: string[]) => String(Math.max(0, ...ids.map(Number)) + 1);

/** The state of a new device or gateway, until it activates itself with its token. */
const createState = () => {
  const now = Math.floor(Date.now() / 1000);
  return {
    ...({ activation_status: 'inactive', online_status: 'offline', alarm_status: 'normal' } as const),
    running_status: 'normal' as const,
    created_at: now,
    last_sync_at: now,
  };
};

/** A device with a known serial number keeps its id. */
function addDevice(world: World, sn: string, name: string, gatewaySn?: string): DeviceResource {
  const model = SCREEN_MODELS.find(isOf(sn));
  if (!model) throw new Refusal(400, 'device.sn_invalid');
  const gateway = world.gateways.find((one) => one.sn === gatewaySn);
  if (gatewaySn && !gateway) throw new Refusal(404, 'gateway.not_found');
  const known = world.devices.find((one) => one.sn === sn);
  // Later spreads win. A known record supplies its id, its display and whatever isn't listed
  // below, while versions, telemetry and state start over. For a LoRa model the spread after
  // `createState` replaces the inactive state, so it has to stay behind it.
  const device: DeviceResource = {
    ...(known ?? { device_id: nextId(world.devices.map(({ device_id }) => device_id)), display: {} }),
    sn,
    name,
    model: model.model,
    product_id: model.model,
    hardware_version: 'v1.1',
    firmware_version: 'v1.0.5',
    telemetry: { battery: 100, power_supply_type: 0 },
    ...createState(),
    ...(model.link === 'lora' && {
      // LoRa devices need no token. This server treats them as joined immediately.
      activation_status: 'active',
      online_status: 'online',
      communicate_type: 'lora',
      gateway_id: gateway?.gateway_id,
      gateway_association_status: gateway ? 'bound' : 'unbound',
    }),
    ...(model.link === 'wifi' && { communicate_type: 'wifi' }),
  };
  // Filtering by identity drops the replaced record, so a serial number added twice stays one row.
  world.devices = [device, ...world.devices.filter((one) => one !== known)];
  return device;
}

function addGateway(world: World, sn: string, name: string): GatewayResource {
  if (!isOf(sn)(GATEWAY_MODEL)) throw new Refusal(400, 'device.sn_invalid');
  const known = world.gateways.find((one) => one.sn === sn);
  // Unlike in `addDevice`, the known record is spread after the defaults, so its id and firmware
  // version survive.
  const gateway: GatewayResource = {
    gateway_id: nextId(world.gateways.map(({ gateway_id }) => gateway_id)),
    model: GATEWAY_MODEL.model,
    hardware_version: 'v1.1',
    firmware_version: '60.0.0.46',
    ...known,
    sn,
    name,
    ...createState(),
  };
  world.gateways = [gateway, ...world.gateways.filter((one) => one !== known)];
  return gateway;
}

export const addingRoutes: Route[] = [
  {
    method: 'POST',
    path: '/devices',
    body: { sn: text, 'name?': text, 'gateway_sn?': text },
    answer: ({ world, body }) => {
      const { device_id, name, description } = addDevice(
        world,
        body.sn,
        body.name ?? body.sn,
        body.gateway_sn,
      );
      return { device_id, name, description, token: createToken() };
    },
  },
  {
    method: 'POST',
    path: '/gateways',
    body: { sn: text, 'name?': text },
    answer: ({ world, body }) => {
      const { gateway_id, name, description } = addGateway(world, body.sn, body.name ?? body.sn);
      return { gateway_id, name, description, activation_token: createToken() };
    },
  },
];
