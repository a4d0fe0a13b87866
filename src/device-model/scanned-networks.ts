import type { ScannedWifiItem } from '@/domain/device/device-info';

const getStrength = ({ rssi }: ScannedWifiItem) => rssi ?? Number.NEGATIVE_INFINITY;

/** The networks a device found, as people choose from them: one of each name, the strongest first. */
export function mergeScannedNetworks(items: readonly ScannedWifiItem[]): ScannedWifiItem[] {
  const strongest = new Map<string, ScannedWifiItem>();
  for (const item of items) {
    // The device fills its list up with nameless slots.
    if (!item.ssid) continue;
    const known = strongest.get(item.ssid);
    if (!known || getStrength(item) > getStrength(known)) strongest.set(item.ssid, item);
  }
  // Two missing strengths have no difference.
  return [...strongest.values()].sort((a, b) => getStrength(b) - getStrength(a) || 0);
}
