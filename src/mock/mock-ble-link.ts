import { BleError } from '@/ble/ble-error';
import { BleEvent } from '@/ble/ble-event';
import type { BleManager } from '@/ble/ble-manager';
import type { BlePeripheral } from '@/ble/ble-peripheral';
import type { TransferFileOptions } from '@/ble/exchange/file-transfer';
import { type SortDirection, type SortKey, sortPeripherals } from '@/ble/sort-peripherals';
import { MockBleEvents } from './mock-ble-events';
import { MockConfigService } from './mock-config-service';
import { pauseForOperation } from './pause-for-operation';

export interface MockPeripheralOrder {
  iteratees?: SortKey[];
  orders?: SortDirection[];
}

/** Duration of an exchange, as a fraction of the operation delay. */
const EXCHANGE = 0.25;

/** Sent for every request. */
const REPLY = [0, 0];

/** Stores the peripherals that were found, and simulates exchanges with them. */
export class MockBleLink extends MockBleEvents {
  protected readonly peripheralCache = new Map<string, BlePeripheral>();
  protected readonly scannedPeripherals = new Set<string>();
  protected currentConnectedPeripheral: BlePeripheral | null = null;

  getPeripheral(id: string): BlePeripheral | undefined {
    return this.peripheralCache.get(id);
  }

  setPeripheral(peripheral: BlePeripheral): void {
    this.peripheralCache.set(peripheral.id, peripheral);
  }

  getAllPeripherals({ iteratees = [], orders }: MockPeripheralOrder = {}): BlePeripheral[] {
    return sortPeripherals([...this.peripheralCache.values()], iteratees, orders);
  }

  getAllScannedPeripherals(order?: MockPeripheralOrder): BlePeripheral[] {
    return this.getAllPeripherals(order).filter(({ id }) => this.scannedPeripherals.has(id));
  }

  getCurrentConnectedPeripheral(): BlePeripheral | null {
    return this.currentConnectedPeripheral;
  }

  setCurrentConnectedPeripheral(peripheral: BlePeripheral | null): void {
    this.currentConnectedPeripheral = peripheral;
  }

  async getConnectedPeripherals(): Promise<BlePeripheral[]> {
    return this.getAllPeripherals().filter(({ connected }) => connected);
  }

  async checkPeripheralInCache(id: string): Promise<boolean> {
    return this.peripheralCache.has(id);
  }

  async bondPeripheral(id: string): Promise<void> {
    this.updateRecord(id, { bondState: 'bonded' });
  }

  async unbondPeripheral(id: string): Promise<void> {
    this.updateRecord(id, { bondState: 'unbond' });
  }

  async beforeSend(): Promise<void> {
    if (MockConfigService.getRuntimeConfig().ble.readDeviceInfoResult === 'fail') BleError.throw('TIMEOUT');
    this.emit(BleEvent.beforeSend);
  }

  async send(data: number[]): Promise<number[]> {
    await this.sendWithoutResponse(data);
    return [...REPLY];
  }

  async sendWithoutResponse(_data: number[]): Promise<void> {
    await pauseForOperation(EXCHANGE);
    this.emit(BleEvent.send);
  }

  afterSend(): void {
    this.emit(BleEvent.afterSend);
  }

  async receive(): Promise<number[]> {
    await pauseForOperation(EXCHANGE);
    return [...REPLY];
  }

  async transferFile({ data, onProgress }: TransferFileOptions): Promise<void> {
    await pauseForOperation(EXCHANGE);
    onProgress?.(data.length, data.length);
    this.emit(BleEvent.send);
  }

  getServices: BleManager['getServices'] = async (peripheralId) => {
    const peripheral = this.peripheralCache.get(peripheralId) ?? BleError.throw('PERIPHERAL_NOT_FOUND');
    return { ...peripheral, getServiced: true, services: [], characteristics: [] };
  };

  async read(): Promise<number[]> {
    return [0];
  }

  async write(): Promise<void> {
    await pauseForOperation(EXCHANGE);
  }

  async writeWithoutResponse(): Promise<void> {
    await pauseForOperation(EXCHANGE);
  }

  async refreshCache(): Promise<void> {}

  async startNotification({ peripheralID }: { peripheralID: string }): Promise<void> {
    this.updateRecord(peripheralID, { startNotification: true });
  }

  async stopNotification(peripheralId: string): Promise<void> {
    this.updateRecord(peripheralId, { startNotification: false });
  }

  async getSignal(peripheralId: string): Promise<number> {
    return this.peripheralCache.get(peripheralId)?.signal ?? 0;
  }

  async readRSSI(peripheralId: string): Promise<number> {
    return this.peripheralCache.get(peripheralId)?.rssi ?? -100;
  }

  /** Changes the record in place, like the real Bluetooth layer, so that callers who hold it see the change. */
  protected updateRecord(id: string, changes: Partial<BlePeripheral>): BlePeripheral | undefined {
    const record = this.peripheralCache.get(id);
    return record && Object.assign(record, changes);
  }
}
