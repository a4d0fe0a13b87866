import type { CharacteristicValue, RadioState } from '@/platform/ble-radio';
import type { BleError } from './ble-error';
import type { BlePeripheral } from './ble-peripheral';

export const BleEvent = {
  scan: 'scan',
  stopScan: 'stopScan',
  discover: 'discover',
  connect: 'connect',
  disconnect: 'disconnect',
  stateChange: 'stateChange',
  /** Peripherals are no longer wanted: operations that still run on them have to stop. */
  release: 'release',
  beforeSend: 'beforeSend',
  send: 'send',
  afterSend: 'afterSend',
  receiveData: 'receiveData',
  updateCharacteristic: 'updateCharacteristic',
} as const;

export interface BleEventPayloads {
  scan: [];
  /** `failure` is undefined when the scan was stopped or its time was up. */
  stopScan: [failure?: BleError];
  discover: [peripheral: BlePeripheral];
  connect: [peripheral: BlePeripheral];
  disconnect: [peripheral: BlePeripheral];
  stateChange: [state: RadioState];
  release: [isReleased: (id: string) => boolean];
  beforeSend: [];
  send: [];
  afterSend: [];
  receiveData: [bytes: number[]];
  updateCharacteristic: [update: CharacteristicValue];
}

export type BleEventName = keyof BleEventPayloads;
