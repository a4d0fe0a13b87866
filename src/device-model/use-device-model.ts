import { useCallback, useMemo } from 'react';
import { type DeviceKey, useDevicesStore } from '@/core/stores/devices-store';
import { useDeviceInfo } from '@/core/stores/use-device-info';
import type { DeviceInfo } from '@/domain/device/device-info';
import type { BaseDeviceModel } from './base-device-model';
import { checkDevicePatch } from './check-device-patch';
import { DeviceModel } from './device-model';

interface DeviceModelHandle<Model, Info> {
  deviceModel: Model;
  deviceInfo: Info;
  /** Throws and changes nothing when the patch would make the record invalid. */
  updateDeviceModel: (patch: DeviceInfo) => void;
}

/** Throws when the device isn't in the store, unless `allowMissing` is set. */
export function useDeviceModel(
  idOrSn: DeviceKey,
  options?: { allowMissing?: false },
): DeviceModelHandle<BaseDeviceModel, DeviceInfo>;
export function useDeviceModel(
  idOrSn: DeviceKey,
  options: { allowMissing?: boolean },
): DeviceModelHandle<BaseDeviceModel | undefined, DeviceInfo | undefined>;
export function useDeviceModel(idOrSn: DeviceKey, options: { allowMissing?: boolean } = {}) {
  const { deviceInfo } = useDeviceInfo(idOrSn, options);
  const deviceModel = useMemo(() => deviceInfo && DeviceModel.fromDeviceInfo(deviceInfo), [deviceInfo]);

  // Reads the record from the store, because it may have changed since the last render.
  const updateDeviceModel = useCallback(
    (patch: DeviceInfo) => {
      const { getDeviceInfo, updateDevice } = useDevicesStore.getState();
      const stored = getDeviceInfo(idOrSn);
      if (!stored) return;
      checkDevicePatch(stored, patch);
      updateDevice(idOrSn, patch);
    },
    [idOrSn],
  );
  return { deviceModel, updateDeviceModel, deviceInfo };
}
