import { openPermissionSettings } from './bluetooth-settings';

const mockIsLocationOn = jest.fn();
jest.mock('expo-location', () => ({
  hasServicesEnabledAsync: () => mockIsLocationOn(),
}));
jest.mock('react-native-permissions', () => ({ PERMISSIONS: { ANDROID: {} } }));
const mockOpened = jest.fn(async (_page: string) => {});
jest.mock('expo-intent-launcher', () => ({ startActivityAsync: (page: string) => mockOpened(page) }));

test('openPermissionSettings opens the location settings when location is off, otherwise the app’s', async () => {
  mockIsLocationOn.mockResolvedValueOnce(false);
  await openPermissionSettings();
  mockIsLocationOn.mockResolvedValueOnce(true);
  await openPermissionSettings();
  expect(mockOpened.mock.calls).toEqual([
    ['android.settings.LOCATION_SOURCE_SETTINGS'],
    ['android.settings.APPLICATION_DETAILS_SETTINGS'],
  ]);
});
