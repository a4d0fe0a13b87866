import type { WifiHistoryEntry } from '@/features/devices/data/wifi/wifi-history';
import { buildWifiKey } from '@/features/devices/data/wifi/wifi-networks';

type WifiIdentity = Pick<WifiHistoryEntry, 'ssid' | 'securityMode'>;

export const toWifiHistoryKey = ({ ssid, securityMode }: WifiIdentity): WifiIdentity => ({
  ssid,
  securityMode,
});

export const getWifiHistorySelectionKey = ({ ssid, securityMode }: WifiIdentity): string =>
  buildWifiKey(ssid, securityMode);
