import * as keychain from '@/platform/keychain';
import { secureStorage } from './secure-storage';

const SERVICE = 'vorq-qel-secure-storage-v2';

test('an item of an earlier version moves on its first read', async () => {
  await keychain.writeKeychainItem('moved', 'old');
  expect(await secureStorage.getItem('moved')).toBe('old');
  expect(await keychain.readKeychainItem('moved')).toBeNull();
  expect(await keychain.readKeychainItem('moved', SERVICE)).toBe('old');
});

test('an item that cannot be moved is read all the same', async () => {
  await keychain.writeKeychainItem('stuck', 'old');
  jest.spyOn(keychain, 'writeKeychainItem').mockRejectedValueOnce(new Error('locked'));
  expect(await secureStorage.getItem('stuck')).toBe('old');
  expect(await keychain.readKeychainItem('stuck')).toBe('old');
});

test('a newer item wins over an old one, and both are deleted', async () => {
  await keychain.writeKeychainItem('both', 'old');
  await secureStorage.setItem('both', 'new');
  expect(await secureStorage.getItem('both')).toBe('new');
  expect(await keychain.readKeychainItem('both')).toBe('old');
  await secureStorage.deleteItem('both');
  expect(await secureStorage.getItem('both')).toBeNull();
});

test('a deletion that fails in one place is carried out in the other, and told', async () => {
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
