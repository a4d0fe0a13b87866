import type { BlePeripheral } from './ble-peripheral';

type SortValue = string | number | boolean | null | undefined;

export type SortKey = keyof BlePeripheral | ((peripheral: BlePeripheral) => SortValue);
export type SortDirection = 'asc' | 'desc';

/** All in descending order: connected peripherals first, then by number of services, signal and name. */
const DEFAULT_KEYS: SortKey[] = [
  'connected',
  // A peripheral that advertises no service list may still have services, so it sorts first.
  ({ advertising }) => advertising?.serviceUUIDs?.length ?? Number.POSITIVE_INFINITY,
  'signal',
  'name',
];
const DEFAULT_DIRECTIONS: SortDirection[] = DEFAULT_KEYS.map(() => 'desc');

function sortValueOf(peripheral: BlePeripheral, key: SortKey): SortValue {
  return typeof key === 'function' ? key(peripheral) : (peripheral[key] as SortValue);
}

function compare(a: SortValue, b: SortValue): number {
  if (a === b) return 0;
  return (a ?? '') < (b ?? '') ? -1 : 1;
}

/** Returns a sorted copy. Each key only decides between peripherals that are equal in all keys before it. */
export function sortPeripherals(
  peripherals: readonly BlePeripheral[],
  keys: SortKey[] = DEFAULT_KEYS,
  directions: SortDirection[] = keys === DEFAULT_KEYS ? DEFAULT_DIRECTIONS : [],
): BlePeripheral[] {
  return [...peripherals].sort((a, b) => {
    for (const [index, key] of keys.entries()) {
      const order = compare(sortValueOf(a, key), sortValueOf(b, key));
      if (order !== 0) return directions[index] === 'desc' ? -order : order;
    }
    return 0;
  });
}
