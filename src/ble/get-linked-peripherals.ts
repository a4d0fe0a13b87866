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
  const linked: BlePeripheral[] = [];
  for (const record of await adapter.getConnectedPeripherals([])) {
    // The phone lists the connections of other apps, too.
    if (!(await adapter.isPeripheralConnected(record.id))) continue;
    linked.push(peripherals.getPeripheral(record.id) ?? peripherals.transformPeripheral(record));
  }
  return linked;
}
