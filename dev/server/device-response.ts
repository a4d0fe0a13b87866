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

function statusOf(device: DeviceResource): DeviceResource['status'] {
  const { gateway_association_status: association = 'bound' } = device;
  if (device.activation_status === 'revoked') return 'revoked';
  if (association !== 'bound') return association;
  if (device.activation_status === 'inactive') return 'inactive';
  if (device.online_status === 'offline') return 'offline';
  return device.alarm_status === 'alarm' ? 'alarm' : 'online';
}

/** Returns the record as sent to the app, with the overall `status` derived by the server. */
export const toDeviceResponse = (device: DeviceResource) => ({ ...device, status: statusOf(device) });
