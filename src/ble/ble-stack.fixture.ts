import { createFleet, createFleetDevice } from '@dev/devices/fleet';
import { FLEET_IDENTITIES, type FleetIdentity } from '@dev/devices/fleet-identities';
import { SimulatedRadio } from '@dev/devices/radio';
import type { ChildLogger, RootLogger } from '@/core/log/create-logger';
import type { BleConfig } from './ble-config';
import { createBleLayer } from './create-ble-layer';
import { BleCommanderV2 } from './exchange/ble-commander-v2';
import { BleProtocolV2 } from './exchange/ble-protocol-v2';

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

export function createLogRecorder(): { logger: RootLogger; logged: unknown[] } {
  const logged: unknown[] = [];
  const record = (...messages: unknown[]) => void logged.push(...messages);
  const child: ChildLogger = { debug: record, info: record, warn: record, error: record };
  return { logger: { ...child, extend: () => child, setSeverity: () => {} }, logged };
}

export function createBleStack(radio: SimulatedRadio) {
  const { logger, logged } = createLogRecorder();
  const context = { getConfig: () => ({ ble: TEST_BLE_CONFIG }) };
  const layer = createBleLayer({ context, logger, radio });
  const protocol = new BleProtocolV2();
  const commander = new BleCommanderV2(layer.ble, protocol, logger);
  return { ...layer, commander, protocol, logger, logged };
}

/** Advances the fake timers until the promise settles. */
export async function run<T>(promise: Promise<T>): Promise<T> {
  let isSettled = false;
  const settle = () => {
    isSettled = true;
  };
  promise.then(settle, settle);
  while (!isSettled) await jest.advanceTimersToNextTimerAsync();
  return promise;
}

/** Two displays of the simulated fleet. */
export const [A, B] = FLEET_IDENTITIES as readonly [FleetIdentity, FleetIdentity];

/** Starts the Bluetooth layer with the given devices nearby, or with the whole simulated fleet. */
export async function start(identities?: FleetIdentity[]) {
  const devices = identities?.map(createFleetDevice) ?? createFleet();
  const radio = new SimulatedRadio(devices);
  const stack = createBleStack(radio);
  await stack.ble.init();
  return { ...stack, radio, devices };
}

/** Runs a scan that finds all nearby devices. */
export async function discover({ ble }: Awaited<ReturnType<typeof start>>): Promise<void> {
  await ble.scan([], 1);
  await jest.advanceTimersByTimeAsync(1000);
}
