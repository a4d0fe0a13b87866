import type { DeviceInfo } from '@/domain/device/device-info';
import { lookup } from '@/domain/lookup';
import { generateSnByModel } from '@/domain/model/generate-sn';
import { ModelPnMap } from '@/domain/model/serial-number-maps';
import type { MockPeripheral } from './generate-mock-peripheral';
import { randomInteger } from './mock-random';

export interface MockDevice extends DeviceInfo {
  sn: string;
  pn: string;
  peripheralId: string;
  signal: number;
  connected: boolean;
}

interface MockDeviceOptions {
  model?: string;
}

export function generateMockDevice(
  peripheral: MockPeripheral,
  index: number,
  { model = 'TD412D' }: MockDeviceOptions = {},
): MockDevice {
  const sn = generateSnByModel(model, index) ?? `MOCK${String(index + 1).padStart(8, '0')}`;
  return {
    sn,
    pn: lookup(ModelPnMap, model) ?? '',
    model,
    localName: peripheral.name,
    name: peripheral.name,
    oem: 'VORQ',
    deviceEui: sn,
    firmwareVersion: 'v1.0',
    hardwareVersion: 'v1.0',
    deviceState: 0,
    battery: randomInteger(40, 99),
    supplyMode: 0,
    peripheralId: peripheral.id,
    signal: peripheral.signal,
    connected: false,
    updateTime: Date.now(),
    wifiStatus: {
      firmwareVersion: 'v1.0',
      band: 0,
      connectStatus: 0,
      channelId: 0,
      ssid: '',
      securityMode: 0,
      ipv4: `192.168.1.${randomInteger(1, 255)}`,
      ipv6: '',
      bssid: '',
      rssi: 0,
    },
    mqttStatus: { connectStatus: 0 },
    httpStatus: { activateStatus: 0 },
  };
}

/** Keyed by peripheral id. */
export const generateMockDevices = (
  peripherals: readonly MockPeripheral[],
  options?: MockDeviceOptions,
): Map<string, MockDevice> =>
  new Map(
    peripherals.map((peripheral, index) => [peripheral.id, generateMockDevice(peripheral, index, options)]),
  );
