import { deleteItemAsync } from 'expo-secure-store';
import { deleteKeychainItem } from './keychain';

jest.mock('expo-secure-store', () => ({ deleteItemAsync: jest.fn() }));

test('tries a second time to delete an item', async () => {
  jest.mocked(deleteItemAsync).mockRejectedValueOnce(new Error('locked'));
  await expect(deleteKeychainItem('auth-token')).resolves.toBeUndefined();
  expect(deleteItemAsync).toHaveBeenCalledTimes(2);
});
