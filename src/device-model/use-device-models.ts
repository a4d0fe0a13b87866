import { useMemo } from 'react';
import { useDevicesStore } from '@/core/stores/devices-store';
import type { BaseDeviceModel } from './base-device-model';
import { DeviceModel } from './device-model';

export function useDeviceModels(): BaseDeviceModel[] {
  const devices = useDevicesStore((store) => store.devices);
  return useMemo(() => devices.map((device) => DeviceModel.fromDeviceInfo(device)), [devices]);
}
