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

/** `unknown` is derived by the app, never sent by the server. */
export type DeviceDisplayStatus = ServerDeviceStatus | 'unknown';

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

/** Returns false for `unknown`, which the server never sends. */
export function isDeviceDisplayStatus(value: unknown): value is ServerDeviceStatus {
  return (SERVER_DEVICE_STATUSES as readonly unknown[]).includes(value);
}

/** Returns the record's `status` if it is a known one, otherwise the most serious of the individual statuses. */
export function getDeviceDisplayStatus(device: DeviceStatusFields): DeviceDisplayStatus {
  const { status, activation_status: activation, online_status: online, alarm_status: alarm } = device;
  // Only LoRa devices connect to the server through a gateway.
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
