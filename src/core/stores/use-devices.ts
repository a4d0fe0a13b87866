import { useMemo } from 'react';
import type { DeviceInfo } from '@/domain/device/device-info';
import { useDevicesStore } from './devices-store';

const sortFields = ['connected', 'signal', 'updateTime', 'name'];

/** Sorts each field in descending order, with missing values last. */
function compareDevices(a: DeviceInfo, b: DeviceInfo): number {
  for (const field of sortFields) {
    const [valueA, valueB] = [a, b].map((device) => (device as Record<string, string | number>)[field]);
    if (valueA === valueB) continue;
    if (valueA === undefined) return 1;
    return valueB === undefined || valueA > valueB ? -1 : 1;
  }
  return 0;
}

export function useDevices() {
  const { devices, addDevice, updateDevice, removeDevice, resetDevices } = useDevicesStore();
  const sortedDevices = useMemo(() => [...devices].sort(compareDevices), [devices]);
  return { devices, sortedDevices, addDevice, updateDevice, removeDevice, resetDevices };
}
