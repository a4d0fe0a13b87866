import { bleRadio } from './ble.web';

/** There is no settings page for the simulated radio: what the user would do there happens at once. */
export async function openBluetoothSettings(): Promise<void> {
  await bleRadio.enableBluetooth();
}

export const openPermissionSettings = openBluetoothSettings;
