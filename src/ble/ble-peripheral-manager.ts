import type { ChildLogger, RootLogger } from '@/core/log/create-logger';
import { bytesToHex } from '@/domain/format/bytes-to-hex';
import type { ScanRecord } from '@/platform/ble-radio';
import {
  type BlePeripheral,
  getBlePeripheralSignalLevel,
  matchesPeripheralSn,
  NO_PERIPHERAL_NAME,
} from './ble-peripheral';
import { type SortDirection, type SortKey, sortPeripherals } from './sort-peripherals';

/** Key of the manufacturer data in which supported devices advertise their serial number. */
const COMPANY_KEY = '4f56';
const SN_BYTES = 8;

/** Fields that are kept when a new advertisement replaces a peripheral's record. */
const CONNECTION_FIELDS = [
  'connected',
  'connectedTime',
  'bondState',
  'startNotification',
  'getServiced',
  'needsReconnect',
  'isRenewing',
  'payloadType',
  'activePayloadService',
  'notificationServiceKey',
  'disconnectReason',
] as const satisfies (keyof BlePeripheral)[];

/** Keeps the records of nearby peripherals, and which of them is the current one. */
export class BlePeripheralManager {
  private readonly peripherals = new Map<string, BlePeripheral>();
  private scannedPeripherals = new Map<string, BlePeripheral>();
  private currentConnectedPeripheral: BlePeripheral | null = null;
  private readonly logger: ChildLogger;

  constructor(logger: RootLogger) {
    this.logger = logger.extend('BlePeripheralManager');
  }

  getPeripheral(id: string): BlePeripheral | undefined {
    return this.peripherals.get(id);
  }

  setPeripheral(peripheral: BlePeripheral): void {
    this.peripherals.set(peripheral.id, peripheral);
  }

  getAllPeripherals(keys?: SortKey[], directions?: SortDirection[]): BlePeripheral[] {
    return sortPeripherals([...this.peripherals.values()], keys, directions);
  }

  getAllScannedPeripherals(keys?: SortKey[], directions?: SortDirection[]): BlePeripheral[] {
    return sortPeripherals([...this.scannedPeripherals.values()], keys, directions);
  }

  /** Prefers the cached record: each advertisement replaces it, so `currentConnectedPeripheral` may be stale. */
  getCurrentConnectedPeripheral(): BlePeripheral | null {
    const current = this.currentConnectedPeripheral;
    return current && (this.peripherals.get(current.id) ?? current);
  }

  setCurrentConnectedPeripheral(peripheral: BlePeripheral | null): void {
    this.currentConnectedPeripheral = peripheral;
  }

  transformPeripheral(record: ScanRecord): BlePeripheral {
    return {
      ...record,
      name: record.advertising?.localName || record.name || NO_PERIPHERAL_NAME,
      connected: false,
      connectedTime: 0,
      signal: this.transformRSSItoSignal(record.rssi),
      bondState: 'unbond',
      startNotification: false,
      getServiced: false,
      disconnectReason: null,
      ...this.decodeManufacturerData(record),
    };
  }

  transformRSSItoSignal(rssi: number): number {
    return getBlePeripheralSignalLevel(rssi);
  }

  isValidPeripheral(record: ScanRecord): boolean {
    return 'sn' in this.decodeManufacturerData(record);
  }

  /** Only supported devices have the key `sn`. It is undefined when they advertise too few bytes. */
  decodeManufacturerData(record: ScanRecord): { sn?: string } {
    try {
      const entry = record.advertising.manufacturerData?.[COMPANY_KEY];
      if (!entry) return {};
      const bytes = entry.bytes ?? [];
      return { sn: bytes.length >= SN_BYTES ? bytesToHex(bytes) : undefined };
    } catch (error) {
      this.logger.debug('decodeManufacturerData error: ', error);
      return {};
    }
  }

  addScannedPeripheral(record: ScanRecord): BlePeripheral {
    const peripheral = this.transformPeripheral(record);
    const known = this.peripherals.get(record.id);
    if (known) {
      Object.assign(peripheral, Object.fromEntries(CONNECTION_FIELDS.map((field) => [field, known[field]])));
    }
    this.scannedPeripherals.set(record.id, peripheral);
    this.peripherals.set(record.id, peripheral);
    return peripheral;
  }

  resetScannedPeripherals(): void {
    this.scannedPeripherals = new Map();
  }

  deleteNotScannedPeripherals(): void {
    for (const id of this.peripherals.keys()) {
      const isInUse = id === this.currentConnectedPeripheral?.id;
      if (!isInUse && !this.scannedPeripherals.has(id)) this.peripherals.delete(id);
    }
  }

  updatePeripheralToConnected(id: string): void {
    const peripheral = this.peripherals.get(id);
    if (!peripheral) {
      this.logger.debug('connected peripheral is not cached yet', id);
      return;
    }
    Object.assign(peripheral, { connected: true, connectedTime: Date.now(), disconnectReason: null });
    this.setCurrentConnectedPeripheral(peripheral);
  }

  findPeripheralBySn(sn: string): BlePeripheral | undefined {
    return [...this.peripherals.values()].find((peripheral) => matchesPeripheralSn(peripheral, sn));
  }
}
