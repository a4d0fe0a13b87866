import * as keychain from '@/platform/keychain';
import { secureStorage } from './secure-storage';

const SERVICE = 'vorq-qel-secure-storage-v2';

test('moves an item of an earlier app version on its first read', async () => {
  await keychain.writeKeychainItem('moved', 'old');
  expect(await secureStorage.getItem('moved')).toBe('old');
  expect(await keychain.readKeychainItem('moved')).toBeNull();
  expect(await keychain.readKeychainItem('moved', SERVICE)).toBe('old');
});

test('returns an item of an earlier app version even when it cannot be moved', async () => {
  await keychain.writeKeychainItem('stuck', 'old');
  jest.spyOn(keychain, 'writeKeychainItem').mockRejectedValueOnce(new Error('locked'));
  expect(await secureStorage.getItem('stuck')).toBe('old');
  expect(await keychain.readKeychainItem('stuck')).toBe('old');
});

test('prefers the current item to one of an earlier app version, and deletes both', async () => {
  await keychain.writeKeychainItem('both', 'old');
  await secureStorage.setItem('both', 'new');
  expect(await secureStorage.getItem('both')).toBe('new');
  expect(await keychain.readKeychainItem('both')).toBe('old');
  await secureStorage.deleteItem('both');
  expect(await secureStorage.getItem('both')).toBeNull();
});

test('deletes the current item and rejects when the item of an earlier app version cannot be deleted', async () => {
  await secureStorage.setItem('half', 'new');
  const { deleteKeychainItem } = keychain;
  jest
    .spyOn(keychain, 'deleteKeychainItem')
    .mockImplementation((key, service) =>
      service ? deleteKeychainItem(key, service) : Promise.reject(new Error('locked')),
    );
  await expect(secureStorage.deleteItem('half')).rejects.toThrow('locked');
  expect(await keychain.readKeychainItem('half', SERVICE)).toBeNull();
});
