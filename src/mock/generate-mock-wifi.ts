import type { ScannedWifiItem } from '@/domain/device/device-info';
import { randomInteger, randomMacAddress } from './mock-random';

const PLACES = ['Office', 'Home', 'Guest', 'Meeting', 'Lab', 'Dev', 'Test', 'Company'] as const;

export type MockWifi = Required<ScannedWifiItem>;

export const generateMockWiFi = (index: number): MockWifi => ({
  ssid: `${PLACES[index % PLACES.length]}_WiFi_${index + 1}`,
  bssid: randomMacAddress(),
  rssi: randomInteger(-90, -31),
  security_mode: Math.random() > 0.3 ? 2 : 0,
  band: Math.random() > 0.5 ? 1 : 0,
});

/** Sorted by signal strength, the strongest first. */
export const generateMockWiFiList = (count: number): MockWifi[] =>
  Array.from({ length: count }, (_, index) => generateMockWiFi(index)).sort((a, b) => b.rssi - a.rssi);
