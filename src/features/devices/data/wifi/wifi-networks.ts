import type { ScannedWifiItem } from '@/domain/device/device-info';
import type { WifiHistoryEntry } from './wifi-history';
import { type ManualWifiSecurity, resolveSecurityModeCode } from './wifi-security';

export type WifiSource = 'history' | 'scan' | 'manual';

export interface WifiSelection {
  wifi: ScannedWifiItem;
  password: string;
  source: WifiSource;
  /** Undefined when no scan has ever found the network. */
  band?: number;
}

export interface SavedWifiNetworkItem {
  entry: WifiHistoryEntry;
  historyKey: string;
  wifi: ScannedWifiItem;
  /** True when the last scan has found the network. */
  isScanned: boolean;
}

/** Number of saved networks to show until the user expands the list. */
export const DEFAULT_VISIBLE_WIFI_HISTORY_COUNT = 3;

const BANDS = ['2.4G', '5G', '2.4G/5G'];

export const formatWifiBand = (band?: number): string | undefined => BANDS[band ?? -1];

/** Networks with the same SSID but different security modes are different networks. */
export const buildWifiKey = (ssid: string, securityMode: number): string => `${ssid}::${securityMode}`;

const keyOfScanned = ({ ssid, security_mode }: ScannedWifiItem) => buildWifiKey(ssid, security_mode);
const keyOfSaved = ({ ssid, securityMode }: WifiHistoryEntry) => buildWifiKey(ssid, securityMode);

export const resolveWifiHistoryBand = (item: ScannedWifiItem, source: WifiSource): number | undefined =>
  source === 'manual' ? undefined : item.band;

export const createHistoryWiFiItem = (entry: WifiHistoryEntry): ScannedWifiItem => ({
  band: entry.band ?? 0,
  bssid: `history-${keyOfSaved(entry)}`,
  rssi: 0,
  security_mode: entry.securityMode,
  ssid: entry.ssid,
});

export function createManualWiFiItem(network: {
  ssid: string;
  securityMode: ManualWifiSecurity;
}): ScannedWifiItem {
  const { ssid } = network;
  const mode = resolveSecurityModeCode(network.securityMode);
  return { band: 0, bssid: `manual-${buildWifiKey(ssid, mode)}`, rssi: 0, security_mode: mode, ssid };
}

/** Returns the first item of each network. */
export const dedupeScannedWifiList = (scanned: readonly ScannedWifiItem[]): ScannedWifiItem[] =>
  scanned.filter(
    (item, index) => scanned.findIndex((other) => keyOfScanned(other) === keyOfScanned(item)) === index,
  );

/** Combines the saved networks with their scan results, if any. */
export function createSavedWifiNetworkItems(
  history: readonly WifiHistoryEntry[],
  scanned: readonly ScannedWifiItem[],
): SavedWifiNetworkItem[] {
  const seen = new Map(scanned.map((item) => [keyOfScanned(item), item]));
  return history.map((entry) => {
    const historyKey = keyOfSaved(entry);
    const item = seen.get(historyKey);
    return { entry, historyKey, wifi: item ?? createHistoryWiFiItem(entry), isScanned: item !== undefined };
  });
}

export function filterUnsavedScannedWifiList(
  scanned: readonly ScannedWifiItem[],
  history: readonly WifiHistoryEntry[],
): ScannedWifiItem[] {
  const saved = new Set(history.map(keyOfSaved));
  return scanned.filter((item) => !saved.has(keyOfScanned(item)));
}
