/** One of the services through which a device takes requests and answers them. */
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
  /** In order of preference; a "json" service wins over all others. */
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

/** Whoever holds the configuration. It is read at each use, so that a change takes effect at once. */
export interface BleConfigSource {
  getConfig(): { ble: BleConfig };
}
