import type { DeviceInfo } from '@/domain/device/device-info';
import { DeviceModel } from './device-model';

/** Fails when a device record would no longer be valid with the patch laid over it. */
export function checkDevicePatch(stored: DeviceInfo, patch: DeviceInfo): void {
  const violations = DeviceModel.fromDeviceInfo({ ...stored, ...patch }).validate();
  if (violations.length > 0) throw new Error(`Validation failed: ${JSON.stringify(violations)}`);
}
