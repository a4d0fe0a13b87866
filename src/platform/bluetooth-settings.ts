import { applicationId } from 'expo-application';
import { startActivityAsync } from 'expo-intent-launcher';
import { bleAccess } from './ble-access';

/** Resolves when the user returns from the phone's Bluetooth settings. */
export async function openBluetoothSettings(): Promise<void> {
  await startActivityAsync('android.settings.BLUETOOTH_SETTINGS');
}

/** A scan also needs location, so this opens the location settings if location is off. Resolves on return. */
export async function openPermissionSettings(): Promise<void> {
  if (!(await bleAccess.isLocationOn())) {
    await startActivityAsync('android.settings.LOCATION_SOURCE_SETTINGS');
    return;
  }
  await startActivityAsync('android.settings.APPLICATION_DETAILS_SETTINGS', {
    data: `package:${applicationId}`,
  });
}
