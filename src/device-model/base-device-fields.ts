import { isObject } from '@/domain/is-object';
import { Property, Validate } from './fields/property';
import { IsString } from './fields/validators';

const toUpperCase = (value: unknown) => (typeof value === 'string' ? value.toUpperCase() : value);

const secondsToMilliseconds = (value: unknown) => (typeof value === 'number' ? value * 1000 : value);

const millisecondsToSeconds = (value: unknown) =>
  typeof value === 'number' ? Math.floor(value / 1000) : value;

/** The properties of the server's `display` record that the app stores. */
const DISPLAY_MEMBERS = [
  'display_updated_at',
  'preview_url',
  'preview_thumbnail_url',
  'is_pending',
  'pending_preview_url',
  'pending_preview_thumbnail_url',
  'status',
  'error_message',
];

function pickDisplayMembers(display: unknown) {
  if (!isObject(display)) return undefined;
  const present = DISPLAY_MEMBERS.filter((name) => Object.hasOwn(display, name));
  return Object.fromEntries(present.map((name) => [name, display[name]]));
}

const fromServer = (api: string) => Property({ sources: { api } });

/** The order of the fields is also the property order of the app's device record. */
export const baseDeviceFields = {
  tslVersion: Property({ tsl: 'tsl_version' }),
  model: Property({ sources: { tsl: 'product_model.value', api: 'model' } }),
  localName: Property({ sources: { tsl: 'ble_settings.name', api: 'telemetry.ble_name' } }),
  name: fromServer('name'),
  sn: [
    Property({ sources: { tsl: 'product_sn', api: 'sn' }, fromTSL: toUpperCase, fromAPI: toUpperCase }),
    Validate([IsString()]),
  ],
  deviceEui: Property({ tsl: 'device_eui' }),
  hardwareVersion: Property({ sources: { tsl: 'version.hardware_version', api: 'hardware_version' } }),
  firmwareVersion: Property({ sources: { tsl: 'version.firmware_version', api: 'firmware_version' } }),
  deviceState: Property({ tsl: 'device_status' }),
  oem: Property({ tsl: 'oem_id' }),
  battery: Property({ sources: { tsl: 'power_status.battery', api: 'telemetry.battery' } }),
  supplyMode: Property({
    sources: { tsl: 'power_status.power_supply_mode', api: 'telemetry.power_supply_type' },
  }),
  updateTime: Property({
    sources: { api: 'updated_at' },
    fromAPI: secondsToMilliseconds,
    toAPI: millisecondsToSeconds,
  }),
  deviceId: fromServer('device_id'),
  productId: fromServer('product_id'),
  display: Property({ sources: { api: 'display' }, fromAPI: pickDisplayMembers }),
  description: fromServer('description'),
  communicateType: fromServer('communicate_type'),
  resourceStatus: fromServer('status'),
  signalLevel: fromServer('signal_level'),
  activationStatus: fromServer('activation_status'),
  onlineStatus: fromServer('online_status'),
  alarmStatus: fromServer('alarm_status'),
  runningStatus: fromServer('running_status'),
  attributes: fromServer('attributes'),
  telemetry: fromServer('telemetry'),
  createdAt: fromServer('created_at'),
  lastSyncAt: fromServer('last_sync_at'),
  lastOfflineAt: fromServer('last_offline_at'),
  activationToken: fromServer('activation_token'),
};
