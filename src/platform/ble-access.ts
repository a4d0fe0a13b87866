import { requireOptionalNativeModule } from 'expo';
import { checkMultiple, PERMISSIONS, requestMultiple } from 'react-native-permissions';
import type { BleAccess, PermissionAnswer } from './ble-access-types';

const BLE_PERMISSIONS = [
  PERMISSIONS.ANDROID.ACCESS_FINE_LOCATION,
  PERMISSIONS.ANDROID.BLUETOOTH_SCAN,
  PERMISSIONS.ANDROID.BLUETOOTH_CONNECT,
];

type Answers = Record<string, PermissionAnswer>;

const inOrder = (answers: Answers) => BLE_PERMISSIONS.map((name) => answers[name] ?? 'denied');

interface LocationModule {
  hasServicesEnabledAsync(): Promise<boolean>;
  enableNetworkProviderAsync(): Promise<void>;
}

/** Absent from a build without expo-location; scanning is then tried whatever the location switch says. */
const location = requireOptionalNativeModule<LocationModule>('ExpoLocation');

const USER_DECLINED = 'ERR_LOCATION_SETTINGS_UNSATISFIED';

export const bleAccess: BleAccess = {
  checkPermissions: async () => inOrder(await checkMultiple(BLE_PERMISSIONS)),
  requestPermissions: async () => inOrder(await requestMultiple(BLE_PERMISSIONS)),
  isLocationOn: async () => (await location?.hasServicesEnabledAsync()) ?? true,
  askToSwitchLocationOn: async () => {
    try {
      await location?.enableNetworkProviderAsync();
    } catch (error) {
      const isDeclined = error instanceof Error && 'code' in error && error.code === USER_DECLINED;
      throw isDeclined ? Object.assign(new Error(error.message), { code: 'ERR00' }) : error;
    }
    return bleAccess.isLocationOn();
  },
};
