import type { SimulatedRadio } from '@dev/devices/radio';
import type { ChildLogger, RootLogger } from '@/core/log/create-logger';
import { BleAdapterManager } from './ble-adapter-manager';
import { BleCommanderV2 } from './ble-commander-v2';
import type { BleConfig } from './ble-config';
import { BleConnectionManager } from './ble-connection-manager';
import { BleDataManager } from './ble-data-manager';
import { BleEventManager } from './ble-event-manager';
import { BleManager } from './ble-manager';
import { BlePeripheralManager } from './ble-peripheral-manager';
import { BleProtocol } from './ble-protocol';
import { BleProtocolV2 } from './ble-protocol-v2';
import { BleScanManager } from './ble-scan-manager';
import { BleStateManager } from './ble-state-manager';
import { NativeAdapter } from './native-adapter';

const uuid = (number: string) => `564F5251-${number}-1000-8000-00805F9B34FB`;

export const TEST_BLE_CONFIG: BleConfig = {
  serviceUUID: uuid('0100'),
  writeCharacteristicUUID: uuid('0101'),
  notifyCharacteristicUUID: uuid('0102'),
  payloadServices: [
    {
      payloadType: 'ipso',
      serviceUUID: uuid('0100'),
      writeCharacteristicUUID: uuid('0101'),
      notifyCharacteristicUUID: uuid('0102'),
    },
    {
      payloadType: 'json',
      serviceUUID: uuid('0200'),
      writeCharacteristicUUID: uuid('0201'),
      notifyCharacteristicUUID: uuid('0202'),
    },
  ],
  scanSeconds: 30,
  pinCode: '000000',
  mtu: 240,
  maxByteSize: 237,
  fileTransferServiceUUID: uuid('0100'),
  fileTransferCharacteristicUUID: uuid('0103'),
  fileTransferPacketByteSize: 237,
  fileTransferPacketIntervalMs: 20,
};

/** Keeps every argument that is logged. */
export function createLogRecorder(): { logger: RootLogger; logged: unknown[] } {
  const logged: unknown[] = [];
  const record = (...messages: unknown[]) => void logged.push(...messages);
  const child: ChildLogger = { debug: record, info: record, warn: record, error: record };
  return { logger: { ...child, extend: () => child, setSeverity: () => {} }, logged };
}

/** The whole Bluetooth layer on a simulated radio. */
export function createBleStack(radio: SimulatedRadio) {
  const { logger, logged } = createLogRecorder();
  const context = { getConfig: () => ({ ble: TEST_BLE_CONFIG }) };
  const native = new NativeAdapter(logger, radio);
  const legacy = new BleProtocol();
  const state = new BleStateManager(native, logger);
  const peripheral = new BlePeripheralManager(logger);
  const event = new BleEventManager(logger);
  const scan = new BleScanManager(native, context, state, peripheral, event, logger);
  const connection = new BleConnectionManager(native, context, state, peripheral, event, scan, logger);
  const data = new BleDataManager(native, context, state, peripheral, connection, event, legacy, logger);
  const adapter = new BleAdapterManager(native, state, peripheral, event, data, connection, legacy, logger);
  const managers = { state, peripheral, scan, connection, data, event, adapter };
  const ble = new BleManager({ managers, context, logger });
  const protocol = new BleProtocolV2();
  const commander = new BleCommanderV2(ble, protocol, logger);
  return { ble, native, commander, protocol, managers, logger, logged };
}

/** Settles the promise while the simulated time runs on, from one timer to the next. */
export async function run<T>(promise: Promise<T>): Promise<T> {
  let isSettled = false;
  const settle = () => {
    isSettled = true;
  };
  promise.then(settle, settle);
  while (!isSettled) await jest.advanceTimersToNextTimerAsync();
  return promise;
}
