import type { DeviceInfo } from '@/domain/device/device-info';
import { DeviceModel } from './device-model';

/** Throws when the patch would make the stored record invalid. */
export function checkDevicePatch(stored: DeviceInfo, patch: DeviceInfo): void {
  const violations = DeviceModel.fromDeviceInfo({ ...stored, ...patch }).validate();
  if (violations.length > 0) throw new Error(`Validation failed: ${JSON.stringify(violations)}`);
}
