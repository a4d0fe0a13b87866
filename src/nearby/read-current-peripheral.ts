import type { BlePeripheral } from '@/ble/ble-peripheral';
import { BleManager } from '@/device-ops/wiring';

/** The Bluetooth layer mutates its records, which doesn't trigger a render. React state needs a copy. */
export const copyOfPeripheral = (record: BlePeripheral): BlePeripheral => ({ ...record });

export function readCurrentPeripheral(): BlePeripheral | null {
  const current = BleManager.getCurrentConnectedPeripheral();
  return current && copyOfPeripheral(current);
}
