import type { CharacteristicValue, RadioState } from '@/platform/ble-radio';
import type { BleError } from './ble-error';
import type { BlePeripheral } from './ble-peripheral';

/** What happens in the Bluetooth layer, as told on its event bus. */
export const BleEvent = {
  scan: 'scan',
  stopScan: 'stopScan',
  discover: 'discover',
  connect: 'connect',
  disconnect: 'disconnect',
  stateChange: 'stateChange',
  /** Somebody is done with peripherals: what still runs for them has to end. */
  release: 'release',
  beforeSend: 'beforeSend',
  send: 'send',
  afterSend: 'afterSend',
  receiveData: 'receiveData',
  updateCharacteristic: 'updateCharacteristic',
} as const;

export interface BleEventPayloads {
  scan: [];
  /** Without a failure the scan ended because it was told to, or because its time was over. */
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
