import { type BlePeripheral, getBlePeripheralSignalLevel } from '@/ble/ble-peripheral';
import { randomInteger, randomMacAddress } from './mock-random';

export interface MockPeripheral extends BlePeripheral {
  mac: string;
  connectCount: number;
}

export interface MockPeripheralOptions {
  model?: string;
  name?: string;
  sn?: string;
}

/** Doesn't contain the serial number, which is in `sn` instead. */
const MANUFACTURER_BYTES = { CDVType: 'ArrayBuffer', bytes: [86, 79, 1], data: 'Vk8B' };

export function generateMockPeripheral(index: number, options: MockPeripheralOptions = {}): MockPeripheral {
  const { model = 'TD412D', sn } = options;
  const name = options.name ?? `${model}-Mock-Device-${String(index + 1).padStart(4, '0')}`;
  const rssi = randomInteger(-90, -31);
  return {
    id: `mock-peripheral-${index}`,
    name,
    ...(sn !== undefined && { sn }),
    rssi,
    signal: getBlePeripheralSignalLevel(rssi),
    advertising: {
      isConnectable: true,
      localName: name,
      manufacturerData: { '20310': MANUFACTURER_BYTES },
      serviceUUIDs: ['0000fff0-0000-1000-8000-00805f9b34fb'],
      txPowerLevel: -59,
    },
    connected: false,
    connectedTime: null,
    bondState: 'unbond',
    connectCount: 0,
    mac: randomMacAddress().toUpperCase(),
    startNotification: false,
    getServiced: false,
    disconnectReason: null,
  };
}

export const generateMockPeripherals = (count: number, options?: MockPeripheralOptions): MockPeripheral[] =>
  Array.from({ length: count }, (_, index) => generateMockPeripheral(index, options));
