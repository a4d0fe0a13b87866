import { type BlePeripheral, matchesPeripheralSn } from '@/ble/ble-peripheral';
import { BleManager } from '@/device-ops/wiring';

/** Returns the connected peripheral if it has this serial number. */
export function getTargetConnectedPeripheral(sn?: string): BlePeripheral | undefined {
  const current = BleManager.getCurrentConnectedPeripheral();
  return sn && current?.connected && matchesPeripheralSn(current, sn) ? current : undefined;
}
