/*
 * Builds the sample device records that a server starts with. Each record is put together from its
 * index: status overrides, place and screen model come from lists of different lengths that repeat
 * independently, so the combinations vary from one device to the next. The remaining values are
 * drawn from one shared random generator, so adding, removing or reordering a draw changes the
 * values that come after it. Finally, a few finished records take over the identity of simulated
 * devices.
 */
import type { DeviceDisplayContent } from '../../../src/domain/device/device-display-content.ts';
import type { DeviceResource, GatewayAssociationStatus } from '../../../src/domain/device/device-resource.ts';
import type { GatewayResource } from '../../../src/domain/gateways/gateway-resource.ts';
import { FLEET_IDENTITIES } from '../../devices/fleet-identities.ts';
import { picturePath } from '../pictures.ts';
import { SCREEN_MODELS, type ScreenModel, serialNumber } from './models.ts';
import { PLACES } from './places.ts';
import type { Random } from './random.ts';

/**
 * In seconds, like `now` and the timestamps that are computed from it.
 */
const HOUR = 3600;
const DAY = 24 * HOUR;

/**
 * Overrides for a device record, plus two values that are not fields of the record itself:
 * `battery` goes into the telemetry and `show` selects the display content. `seedDevice` takes
 * both out before it spreads the rest.
 */
type State = Partial<DeviceResource> & { battery?: number; show?: 'pending' | 'failed' | 'nothing' };

/** Assigned to the devices in turn, so that the first page contains every kind of problem. */
const STATES: State[] = [
  {},
  { show: 'pending' },
  { alarm_status: 'alarm', battery: 12 },
  { online_status: 'offline' },
  {},
  {},
  { show: 'failed' },
  {},
  { activation_status: 'inactive', online_status: 'offline', show: 'nothing' },
  {},
  { alarm_status: 'alarm', battery: 64 },
  {},
  { activation_status: 'revoked', online_status: 'offline' },
  {},
  {},
];

function displayOf(
  state: State,
  picture: string,
  next: string,
  now: number,
  random: Random,
): DeviceDisplayContent {
  // The three draws happen before the state is examined, so a device uses the same number of
  // random values here whatever it shows.
  const shown: DeviceDisplayContent = {
    status: 'success',
    is_pending: false,
    image_id: random.between(1, 9999),
    preview_url: picture,
    preview_thumbnail_url: picture,
    refresh_count: random.between(1, 400),
    display_updated_at: now - random.between(60, 6 * DAY),
  };
  // A pending or failed update keeps the current picture in the preview fields and adds the
  // picture that was to replace it.
  const coming = { pending_preview_url: next, pending_preview_thumbnail_url: next };
  if (state.show === 'pending') return { ...shown, ...coming, status: 'pending', is_pending: true };
  if (state.show === 'failed') {
    return { ...shown, ...coming, status: 'failed', error_message: 'device_display.delivery_timed_out' };
  }
  return state.show === 'nothing' ? {} : shown;
}

function linkOf({ link }: ScreenModel, online: boolean, gateways: GatewayResource[], random: Random) {
  if (link !== 'lora') {
    const telemetry = {
      wifi_rssi: random.between(-88, -42),
      wifi_ssid: 'Depot-Floor',
      wifi_ipv4: '10.20.3.41',
    };
    return { telemetry, ...(link === 'wifi' && { communicate_type: 'wifi' as const }) };
  }
  // Drawn even if the association turns out not to be bound. Only a bound device names its gateway
  // in `gateway_id`.
  const gateway = random.pick(gateways);
  // An online device gets 0 and is therefore always bound. For an offline one, 0.6 gives
  // 'gateway_revoked' and 0.8 gives 'unbound'.
  const luck = online ? 0 : random.next();
  const association: GatewayAssociationStatus =
    luck < 0.5 ? 'bound' : luck < 0.7 ? 'gateway_revoked' : 'unbound';
  return {
    communicate_type: 'lora' as const,
    gateway_association_status: association,
    ...(association === 'bound' && { gateway_id: gateway.gateway_id }),
    attributes: { lora_freqband: 'EU868' },
    telemetry: { lora_rssi: random.between(-112, -60), lora_snr: random.between(-9, 9) },
  };
}

function seedDevice(index: number, gateways: GatewayResource[], now: number, random: Random): DeviceResource {
  // The default for `battery` is evaluated only if the state has none, so index 2 gets 12 without
  // drawing a random number.
  const { battery = random.between(35, 100), show, ...state } = STATES[index % STATES.length] ?? {};
  const place = PLACES[index % PLACES.length] ?? random.pick(PLACES);
  // Counts how often the list of places has been used up, which selects the next name of the same
  // place. With 7 places, index 23 is the third place in round 3. That place has 3 names, so it
  // starts again with the first one, and `copy` is 1: "Café menu board (2)".
  const round = Math.floor(index / PLACES.length);
  const [name, onScreen] = place.names[round % place.names.length] ?? ['Shelf', '1'];
  const model = SCREEN_MODELS[index % SCREEN_MODELS.length] ?? SCREEN_MODELS[0];
  const online = state.online_status !== 'offline';
  const [width, height] = place.picture === 'menu' ? [model.screen[1], model.screen[0]] : model.screen;
  const copy = Math.floor(round / place.names.length);
  // Telemetry is separated from the other link fields because it has to be merged with the battery
  // level below.
  const { telemetry, ...link } = linkOf(model, online, gateways, random);
  const created = now - random.between(20, 500) * DAY;
  // The order of the spreads matters: defaults first, then the link, then the state, so that an
  // override such as 'offline' wins.
  return {
    device_id: String(7001 + index),
    sn: serialNumber(model, 0x2a0f1100 + index * 37),
    name: copy ? `${name} (${copy + 1})` : name,
    model: model.model,
    product_id: model.model,
    description: '',
    hardware_version: 'v1.2',
    firmware_version: random.pick(['v1.0.4', 'v1.0.5', 'v1.1.0']),
    activation_status: 'active',
    online_status: 'online',
    alarm_status: 'normal',
    running_status: 'normal',
    ...link,
    ...state,
    telemetry: { battery, power_supply_type: 0, ...telemetry },
    display: displayOf(
      { show },
      picturePath(place.picture, width, height, onScreen),
      picturePath('welcome', width, height, 'Welcome'),
      now,
      random,
    ),
    created_at: created,
    updated_at: now - random.between(60, DAY),
    last_sync_at: online ? now - random.between(10, HOUR) : created + DAY,
    ...(!online && { last_offline_at: now - random.between(HOUR, 9 * DAY) }),
  };
}

export function seedDevices(count: number, gateways: GatewayResource[], now: number, random: Random) {
  const devices = Array.from({ length: count }, (_, index) => seedDevice(index, gateways, now, random));
  // One simulated device of each kind is already registered to the account. The others can be added in the app.
  for (const kind of ['wifi', 'lora', 'cellular']) {
    const simulated = FLEET_IDENTITIES.find((identity) => identity.kind === kind);
    const device = devices.find(({ model }) => model === simulated?.model);
    // With a small `count`, no device may have the model of this kind.
    if (!simulated || !device) continue;
    // Replaces the generated number, so that the record and the simulated device have the same
    // one.
    device.sn = simulated.sn;
    device.telemetry = { ...device.telemetry, ble_name: simulated.bleName };
  }
  return devices;
}
