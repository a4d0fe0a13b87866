import { applicationId } from 'expo-application';
import { startActivityAsync } from 'expo-intent-launcher';

/** Opens the phone's own Bluetooth page, and resolves when the user comes back from it. */
export async function openBluetoothSettings(): Promise<void> {
  await startActivityAsync('android.settings.BLUETOOTH_SETTINGS');
}

/** The same for the page where the user says what the app may do. */
export async function openPermissionSettings(): Promise<void> {
  await startActivityAsync('android.settings.APPLICATION_DETAILS_SETTINGS', {
    data: `package:${applicationId}`,
  });
}
