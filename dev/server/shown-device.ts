/*
 * Derives the one status that a device is shown with from its separate status fields, at the
 * moment the record is sent.
 */
import type { DeviceResource } from '../../src/domain/device/device-resource.ts';

export const DEVICE_STATUSES = [
  'online',
  'offline',
  'alarm',
  'inactive',
  'revoked',
  'unbound',
  'gateway_revoked',
];

/**
 * The first match wins, so the order is the priority: a device that is both inactive and offline
 * is 'inactive', and an alarm shows only while the device is online.
 */
function statusOf(device: DeviceResource): DeviceResource['status'] {
  if (device.activation_status === 'revoked') return 'revoked';
  if (device.gateway_association_status === 'unbound') return 'unbound';
  if (device.activation_status === 'inactive') return 'inactive';
  if (device.online_status === 'offline') return 'offline';
  return device.alarm_status === 'alarm' ? 'alarm' : 'online';
}

/** The record as it is sent: the server states the combined status itself. */
export const shownDevice = (device: DeviceResource) => ({ ...device, status: statusOf(device) });
