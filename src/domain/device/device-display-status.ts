/** The statuses the server may state in a record's `status`. */
const SERVER_DEVICE_STATUSES = [
  'revoked',
  'gateway_revoked',
  'unbound',
  'inactive',
  'offline',
  'alarm',
  'online',
] as const;

export type ServerDeviceStatus = (typeof SERVER_DEVICE_STATUSES)[number];

/** `unknown` is only ever derived, never stated by the server. */
export type DeviceDisplayStatus = ServerDeviceStatus | 'unknown';

/** The members of a device record that decide its display status. */
export interface DeviceStatusFields {
  status?: string | null;
  activation_status?: string | null;
  online_status?: string | null;
  alarm_status?: string | null;
  communicate_type?: string | null;
  gateway_association_status?: string | null;
}

const TEXT_KEYS: Readonly<Record<DeviceDisplayStatus, string>> = {
  revoked: 'common.status.revoked',
  gateway_revoked: 'common.status.gatewayRevoked',
  unbound: 'common.status.unbound',
  inactive: 'common.status.inactive',
  offline: 'common.status.offline',
  alarm: 'common.status.alarm',
  online: 'common.status.online',
  unknown: 'common.status.unknown',
};

/** Whether a value is a status that the server may state. */
export function isDeviceDisplayStatus(value: unknown): value is ServerDeviceStatus {
  return (SERVER_DEVICE_STATUSES as readonly unknown[]).includes(value);
}

/** The one status to show. What the server states wins; else the most serious of the single statuses. */
export function getDeviceDisplayStatus(device: DeviceStatusFields): DeviceDisplayStatus {
  const { status, activation_status: activation, online_status: online, alarm_status: alarm } = device;
  // Only LoRa devices reach the platform through a gateway.
  const association = device.communicate_type === 'lora' ? device.gateway_association_status : undefined;

  if (isDeviceDisplayStatus(status)) return status;
  if (activation === 'revoked') return 'revoked';
  if (association === 'gateway_revoked' || association === 'unbound') return association;
  if (activation === 'inactive') return 'inactive';
  if (online === 'offline') return 'offline';
  if (alarm === 'alarm') return 'alarm';
  return activation === 'active' && online === 'online' && alarm === 'normal' ? 'online' : 'unknown';
}

export function getDeviceStatusTextKey(status: DeviceDisplayStatus): string {
  return TEXT_KEYS[status];
}
