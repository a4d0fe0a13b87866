import type { DeviceResource } from '@/domain/device/device-resource';

export const matchesNormalizedSearchKey = (value: unknown, searchKey: string): boolean =>
  typeof value === 'string' && value.toLowerCase().includes(searchKey);

/** Searches name, serial number and model. Returns the same array for a blank text. */
export function filterGatewayDevicesBySearchKey(devices: DeviceResource[], text: string): DeviceResource[] {
  const searchKey = text.trim().toLowerCase();
  if (!searchKey) return devices;
  return devices.filter(({ name, sn, model }) =>
    [name, sn, model].some((value) => matchesNormalizedSearchKey(value, searchKey)),
  );
}
