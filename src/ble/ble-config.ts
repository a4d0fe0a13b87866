/** A GATT service for requests and replies. */
export interface BlePayloadService {
  payloadType: 'ipso' | 'json';
  serviceUUID: string;
  writeCharacteristicUUID: string;
  notifyCharacteristicUUID: string;
}

export interface BleConfig {
  serviceUUID: string;
  writeCharacteristicUUID: string;
  notifyCharacteristicUUID: string;
  /** In order of preference, except that a "json" service is always preferred. */
  payloadServices?: BlePayloadService[];
  scanSeconds: number;
  pinCode: string;
  mtu: number;
  maxByteSize: number;
  fileTransferServiceUUID?: string;
  fileTransferCharacteristicUUID?: string;
  fileTransferPacketByteSize?: number;
  fileTransferPacketIntervalMs?: number;
}

/** Call `getConfig` at each use instead of storing its result: the configuration can change. */
export interface BleConfigSource {
  getConfig(): { ble: BleConfig };
}
