import { GATEWAY_SERVER_STATUSES, type GatewayServerStatus } from './gateway-resource';

export type GatewayDisplayStatus = GatewayServerStatus | 'rebooting' | 'unknown';

export interface GatewayStatusFields {
  status?: string | null;
  activation_status?: string | null;
  online_status?: string | null;
  alarm_status?: string | null;
  running_status?: string | null;
}

export const GATEWAY_STATUS_TEXT_KEYS: Readonly<Record<GatewayDisplayStatus, string>> = {
  online: 'common.status.online',
  offline: 'common.status.offline',
  alarm: 'common.status.alarm',
  inactive: 'common.status.inactive',
  revoked: 'gateway.status.revoked',
  rebooting: 'gateway.status.rebooting',
  unknown: 'common.status.unknown',
};

export function isGatewayStatus(value: unknown): value is GatewayServerStatus {
  return (GATEWAY_SERVER_STATUSES as readonly unknown[]).includes(value);
}

/** A reboot takes precedence over the record's `status`, which takes precedence over the individual statuses. */
export function getGatewayDisplayStatus(gateway: GatewayStatusFields): GatewayDisplayStatus {
  const { status, activation_status: activation, online_status: online, alarm_status: alarm } = gateway;
  if (gateway.running_status === 'rebooting') return 'rebooting';
  if (isGatewayStatus(status)) return status;
  if (activation === 'revoked' || activation === 'inactive') return activation;
  if (online === 'offline') return 'offline';
  if (alarm === 'alarm') return 'alarm';
  return activation === 'active' && online === 'online' && alarm === 'normal' ? 'online' : 'unknown';
}

/** For the list of available gateways, whose records may have no other status than `online_status`. */
export function getAvailableGatewayDisplayStatus(gateway: GatewayStatusFields): GatewayDisplayStatus {
  const status = getGatewayDisplayStatus(gateway);
  if (status !== 'unknown') return status;
  return isGatewayStatus(gateway.online_status) ? gateway.online_status : 'unknown';
}

export function getGatewayStatusTextKey(status: GatewayDisplayStatus): string {
  return GATEWAY_STATUS_TEXT_KEYS[status];
}

export function isGatewayDeviceBindingAllowed(gateway: GatewayStatusFields): boolean {
  return gateway.status !== 'revoked' && gateway.activation_status !== 'revoked';
}

export function isGatewayRebootAllowed(gateway: GatewayStatusFields): boolean {
  return (
    gateway.activation_status === 'active' &&
    gateway.online_status === 'online' &&
    gateway.running_status === 'normal'
  );
}

export function shouldShowGatewayOfflineDuration(
  gateway: GatewayStatusFields & { last_offline_at?: number | null },
): boolean {
  const offline = gateway.status === 'offline' || gateway.online_status === 'offline';
  return offline && Number.isFinite(gateway.last_offline_at);
}

export function shouldShowGatewayAlarmReason(gateway: GatewayStatusFields): boolean {
  return gateway.status === 'alarm' || gateway.alarm_status === 'alarm';
}
