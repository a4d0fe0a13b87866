import { bleRadio } from './ble.web';

/** The simulated radio has no settings page, so Bluetooth is switched on directly. */
export async function openBluetoothSettings(): Promise<void> {
  await bleRadio.enableBluetooth();
}

export const openPermissionSettings = openBluetoothSettings;
