import type { BlePeripheral } from '@/ble/ble-peripheral';
import { BleManager } from '@/device-ops/wiring';

/** The Bluetooth layer changes its records in place, which would draw nothing: a screen holds copies. */
export const copyOfPeripheral = (record: BlePeripheral): BlePeripheral => ({ ...record });

/** The peripheral that was connected last, as it is now. */
export function readCurrentPeripheral(): BlePeripheral | null {
  const current = BleManager.getCurrentConnectedPeripheral();
  return current && copyOfPeripheral(current);
}
