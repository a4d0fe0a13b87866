import type { BlePeripheral } from './ble-peripheral';

type SortValue = string | number | boolean | null | undefined;

export type SortKey = keyof BlePeripheral | ((peripheral: BlePeripheral) => SortValue);
export type SortDirection = 'asc' | 'desc';

/** Connected ones first, then those that offer more, are nearer, and have the later name. */
const DEFAULT_KEYS: SortKey[] = [
  'connected',
  // An advertisement without a service list says nothing about services: it stands before all others.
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

/** A sorted copy: later keys break the ties of earlier ones, full ties keep their order. */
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
