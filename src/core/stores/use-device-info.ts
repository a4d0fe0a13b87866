import type { DeviceInfo } from '@/domain/device/device-info';
import { type DeviceKey, useDevicesStore } from './devices-store';

interface DeviceInfoHandle<Info> {
  deviceInfo: Info;
  setDeviceInfo: (patch: DeviceInfo) => void;
}

/** Throws when the device isn't in the store, unless `allowMissing` is set. */
export function useDeviceInfo(
  key: DeviceKey,
  options?: { allowMissing?: false },
): DeviceInfoHandle<DeviceInfo>;
export function useDeviceInfo(
  key: DeviceKey,
  options: { allowMissing?: boolean },
): DeviceInfoHandle<DeviceInfo | undefined>;
export function useDeviceInfo(key: DeviceKey, { allowMissing = false }: { allowMissing?: boolean } = {}) {
  const deviceInfo = useDevicesStore((store) => store.getDeviceInfo(key));
  const updateDevice = useDevicesStore((store) => store.updateDevice);
  if (!deviceInfo && !allowMissing) {
    throw new Error(`useDeviceInfo Error: Device with deviceId or sn "${key}" was not found in the store.`);
  }
  return { deviceInfo, setDeviceInfo: (patch: DeviceInfo) => updateDevice(key, patch) };
}
