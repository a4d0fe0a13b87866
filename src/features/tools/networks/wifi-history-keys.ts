import type { WifiHistoryEntry } from '@/features/devices/data/wifi/wifi-history';
import { buildWifiKey } from '@/features/devices/data/wifi/wifi-networks';

type WifiIdentity = Pick<WifiHistoryEntry, 'ssid' | 'securityMode'>;

/** What the store knows a saved network by. */
export const toWifiHistoryKey = ({ ssid, securityMode }: WifiIdentity): WifiIdentity => ({
  ssid,
  securityMode,
});

/** The same as one text, for lists. */
export const getWifiHistorySelectionKey = ({ ssid, securityMode }: WifiIdentity): string =>
  buildWifiKey(ssid, securityMode);
