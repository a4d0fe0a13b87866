import { applicationId } from 'expo-application';
import { startActivityAsync } from 'expo-intent-launcher';
import { bleAccess } from './ble-access';

/** Opens the phone's own Bluetooth page, and resolves when the user comes back from it. */
export async function openBluetoothSettings(): Promise<void> {
  await startActivityAsync('android.settings.BLUETOOTH_SETTINGS');
}

/**
 * The same for the page where the user gives what the app lacks for a scan: the location may be switched off, else
 * it's a permission.
 */
export async function openPermissionSettings(): Promise<void> {
  if (!(await bleAccess.isLocationOn())) {
    await startActivityAsync('android.settings.LOCATION_SOURCE_SETTINGS');
    return;
  }
  await startActivityAsync('android.settings.APPLICATION_DETAILS_SETTINGS', {
    data: `package:${applicationId}`,
  });
}
