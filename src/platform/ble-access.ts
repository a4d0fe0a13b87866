import { enableNetworkProviderAsync, hasServicesEnabledAsync } from 'expo-location';
import { checkMultiple, PERMISSIONS, requestMultiple } from 'react-native-permissions';

export type PermissionAnswer = 'granted' | 'unavailable' | 'denied' | 'blocked' | 'limited';

/** Permissions and location services, which Android requires for a Bluetooth scan. */
export interface BleAccess {
  /** Resolves with the states of exact location, Bluetooth scan and Bluetooth connect, without asking the user. */
  checkPermissions(): Promise<PermissionAnswer[]>;
  /** Asks the user for the permissions, then resolves like `checkPermissions`. */
  requestPermissions(): Promise<PermissionAnswer[]>;
  isLocationOn(): Promise<boolean>;
  /**
   * Shows the system's prompt to switch location services on. Resolves with whether they are on, and
   * rejects with the code "ERR00" when the user declined or the phone has no such prompt.
   */
  askToSwitchLocationOn(): Promise<boolean>;
}

const { ACCESS_COARSE_LOCATION, ACCESS_FINE_LOCATION, BLUETOOTH_SCAN, BLUETOOTH_CONNECT } =
  PERMISSIONS.ANDROID;
const BLE_PERMISSIONS = [ACCESS_FINE_LOCATION, BLUETOOTH_SCAN, BLUETOOTH_CONNECT];

type Answers = Record<string, PermissionAnswer>;

const inOrder = (answers: Answers) => BLE_PERMISSIONS.map((name) => answers[name] ?? 'denied');

export const bleAccess: BleAccess = {
  checkPermissions: async () => inOrder(await checkMultiple(BLE_PERMISSIONS)),
  // Since Android 12, a request for the exact location must include the approximate one.
  requestPermissions: async () =>
    inOrder(await requestMultiple([ACCESS_COARSE_LOCATION, ...BLE_PERMISSIONS])),
  isLocationOn: hasServicesEnabledAsync,
  askToSwitchLocationOn: async () => {
    try {
      await enableNetworkProviderAsync();
      return true;
    } catch (cause) {
      // The call only fails when the user declined, or when the phone has no such prompt because it lacks Google
      // services.
      throw Object.assign(new Error('Location services are off', { cause }), { code: 'ERR00' });
    }
  },
};
