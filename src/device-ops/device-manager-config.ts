import type { BleConfig } from '@/ble/ble-config';
import { buildSettings } from '@/platform/build-settings';

export const BLE_MODE = 'ble';
export const NFC_MODE = 'nfc';

export interface DeviceManagerConfig {
  mode: typeof BLE_MODE | typeof NFC_MODE;
  nfc: { maxByteSize: number };
  ble: BleConfig;
  /** Password of a device in its factory state. */
  password: string;
}

const IPSO_SERVICE = {
  serviceUUID: '564f5251-0100-1000-8000-00805f9b34fb',
  writeCharacteristicUUID: '564f5251-0101-1000-8000-00805f9b34fb',
  notifyCharacteristicUUID: '564f5251-0102-1000-8000-00805f9b34fb',
};

const JSON_SERVICE = {
  serviceUUID: '564f5251-0200-1000-8000-00805f9b34fb',
  writeCharacteristicUUID: '564f5251-0201-1000-8000-00805f9b34fb',
  notifyCharacteristicUUID: '564f5251-0202-1000-8000-00805f9b34fb',
};

export const defaultDeviceManagerConfig: DeviceManagerConfig = {
  mode: BLE_MODE,
  nfc: { maxByteSize: 64 },
  ble: {
    ...IPSO_SERVICE,
    payloadServices: [
      { payloadType: 'ipso', ...IPSO_SERVICE },
      { payloadType: 'json', ...JSON_SERVICE },
    ],
    scanSeconds: 30,
    pinCode: buildSettings.devicePairingPin,
    mtu: 240,
    // The MTU minus the 3-byte header of a write.
    maxByteSize: 237,
    fileTransferServiceUUID: IPSO_SERVICE.serviceUUID,
    fileTransferCharacteristicUUID: '564f5251-0103-1000-8000-00805f9b34fb',
    fileTransferPacketByteSize: 237,
    fileTransferPacketIntervalMs: 20,
  },
  password: buildSettings.defaultDevicePassword,
};
