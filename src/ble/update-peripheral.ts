import type { BlePeripheral } from './ble-peripheral';
import type { BlePeripheralManager } from './ble-peripheral-manager';

/** Does nothing when there is no record of the peripheral. */
export function updatePeripheral(
  peripherals: BlePeripheralManager,
  id: string,
  changes: Partial<BlePeripheral>,
): void {
  const record = peripherals.getPeripheral(id);
  if (record) peripherals.setPeripheral(Object.assign(record, changes));
}
