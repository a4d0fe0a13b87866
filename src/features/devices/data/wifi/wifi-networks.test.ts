import { translate } from '@/i18n/i18n';
import {
  createManualWiFiItem,
  createSavedWifiNetworkItems,
  dedupeScannedWifiList,
  filterUnsavedScannedWifiList,
  formatWifiBand,
} from './wifi-networks';
import {
  formatWifiSecurityMode,
  isWiFiPasswordRequired,
  type ManualWifiSecurity,
  resolveManualSecurityMode,
} from './wifi-security';

test.each([
  [0, 'Open (None)', false, 'open'],
  [7, 'WPA3', true, 'wpa3'],
  [10, 'WPA3 Enterprise Transition', true, 'wpa3EnterpriseTransition'],
  [11, 'Unknown (11)', true, 'wpa2'],
  [255, 'Unknown', false, 'wpa2'],
])('security mode %i is "%s"', (security_mode, label, needsPassword, manual) => {
  expect(formatWifiSecurityMode(translate, security_mode)).toBe(label);
  expect(isWiFiPasswordRequired({ security_mode })).toBe(needsPassword);
  expect(resolveManualSecurityMode(security_mode)).toBe(manual);
});

test('formats the known bands, and returns undefined for others', () => {
  expect([0, 1, 2, 3, undefined].map(formatWifiBand)).toEqual([
    '2.4G',
    '5G',
    '2.4G/5G',
    undefined,
    undefined,
  ]);
});

test('a manually entered network has the security mode from the form, or WPA2 if that is unknown', () => {
  const typed = (securityMode: string) =>
    createManualWiFiItem({ ssid: 'Vault', securityMode: securityMode as ManualWifiSecurity });
  expect(typed('open')).toEqual({
    ssid: 'Vault',
    bssid: 'manual-Vault::0',
    rssi: 0,
    security_mode: 0,
    band: 0,
  });
  expect(typed('?').security_mode).toBe(2);
});

test('saved networks get their scan results, and are left out of the list of other networks', () => {
  const scanned = [2, 7, 2].map((security_mode, index) => ({
    ssid: 'Office',
    bssid: String(index),
    rssi: -50,
    security_mode,
    band: 1,
  }));
  const networks = dedupeScannedWifiList(scanned);
  expect(networks.map(({ bssid }) => bssid)).toEqual(['0', '1']);

  const entry = { password: 'p', securityMode: 2, lastUsedAt: 1 };
  const history = [
    { ...entry, ssid: 'Office' },
    { ...entry, ssid: 'Home' },
  ];
  expect(createSavedWifiNetworkItems(history, networks)).toMatchObject([
    { historyKey: 'Office::2', isScanned: true, wifi: { bssid: '0', band: 1 } },
    { historyKey: 'Home::2', isScanned: false, wifi: { bssid: 'history-Home::2', band: 0, rssi: 0 } },
  ]);
  expect(filterUnsavedScannedWifiList(networks, history)).toEqual([networks[1]]);
});
