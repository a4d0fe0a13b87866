import type { ScannedWifiItem } from '@/domain/device/device-info';

const getStrength = ({ rssi }: ScannedWifiItem) => rssi ?? Number.NEGATIVE_INFINITY;

/** Keeps only the strongest network of each SSID and sorts them by signal strength. */
export function mergeScannedNetworks(items: readonly ScannedWifiItem[]): ScannedWifiItem[] {
  const strongest = new Map<string, ScannedWifiItem>();
  for (const item of items) {
    // The device pads its list with entries without an SSID.
    if (!item.ssid) continue;
    const known = strongest.get(item.ssid);
    if (!known || getStrength(item) > getStrength(known)) strongest.set(item.ssid, item);
  }
  // The difference of two missing strengths is NaN.
  return [...strongest.values()].sort((a, b) => getStrength(b) - getStrength(a) || 0);
}
