import { useMemo } from 'react';
import { useDevicesStore } from '@/core/stores/devices-store';
import type { BaseDeviceModel } from './base-device-model';
import { DeviceModel } from './device-model';

/** All devices of the store as model objects. */
export function useDeviceModels(): BaseDeviceModel[] {
  const devices = useDevicesStore((store) => store.devices);
  return useMemo(() => devices.map((device) => DeviceModel.fromDeviceInfo(device)), [devices]);
}
