import { create } from 'zustand';
import type { DeviceInfo } from '@/domain/device/device-info';

/** The server's identifier of a device, or its serial number. */
export type DeviceKey = string | undefined;

interface DevicesStore {
  /** In the order in which they were first added. */
  devices: DeviceInfo[];
  setDevices: (devices: DeviceInfo[]) => void;
  getDeviceInfo: (key: DeviceKey) => DeviceInfo | undefined;
  /** Adds a device, or lays its fields over the records there already are of it. */
  addDevice: (device: DeviceInfo) => void;
  updateDevice: (key: DeviceKey, patch: DeviceInfo) => void;
  removeDevice: (key: DeviceKey) => void;
  resetDevices: () => void;
}

// Records read over Bluetooth have no server identifier: what is absent on both sides is no match.
const hasKey = ({ deviceId, sn }: DeviceInfo, key: DeviceKey) =>
  Boolean(key) && (deviceId === key || sn === key);

const isSameDevice = (a: DeviceInfo, b: DeviceInfo) =>
  (Boolean(a.deviceId) && a.deviceId === b.deviceId) || (Boolean(a.sn) && a.sn === b.sn);

export function normalizeDeviceForStore(device: DeviceInfo): DeviceInfo {
  return { ...device, updateTime: device.updateTime ?? Date.now() };
}

/** The devices known in this process. They are gone with it, and with the session. */
export const useDevicesStore = create<DevicesStore>()((set, get) => ({
  devices: [],
  setDevices: (devices) => set({ devices }),
  getDeviceInfo: (key) => get().devices.find((device) => hasKey(device, key)),
  addDevice: (device) =>
    set(({ devices }) => {
      const added = normalizeDeviceForStore(device);
      return devices.some((stored) => isSameDevice(stored, added))
        ? {
            devices: devices.map((stored) =>
              isSameDevice(stored, added) ? { ...stored, ...added } : stored,
            ),
          }
        : { devices: [...devices, added] };
    }),
  updateDevice: (key, patch) =>
    set(({ devices }) => ({
      devices: devices.map((device) => (hasKey(device, key) ? { ...device, ...patch } : device)),
    })),
  removeDevice: (key) =>
    set(({ devices }) => ({ devices: devices.filter((device) => !hasKey(device, key)) })),
  resetDevices: () => set({ devices: [] }),
}));
