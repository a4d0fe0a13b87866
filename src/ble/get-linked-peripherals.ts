import type { BlePeripheral } from './ble-peripheral';
import type { BlePeripheralManager } from './ble-peripheral-manager';
import type { NativeAdapter } from './native-adapter';

/**
 * The peripherals that the app is connected with, as the phone has it: scans drop the records of those that are
 * not in use, and connected devices do not advertise.
 */
export async function getLinkedPeripherals(
  adapter: NativeAdapter,
  peripherals: BlePeripheralManager,
): Promise<BlePeripheral[]> {
  const records = await adapter.getConnectedPeripherals([]);
  return records.map(
    (record) => peripherals.getPeripheral(record.id) ?? peripherals.transformPeripheral(record),
  );
}
