import { startActivityAsync } from 'expo-intent-launcher';

/** Opens the phone's own Bluetooth page, and resolves when the user comes back from it. */
export async function openBluetoothSettings(): Promise<void> {
  await startActivityAsync('android.settings.BLUETOOTH_SETTINGS');
}
