import { Logger } from '@/core/log/logger';
import { KeyValueStorage } from '@/core/storage/key-value-storage';
import { DevicePasswordStore } from './device-password-store';

function createStore() {
  const associations = new KeyValueStorage();
  const passwords = new KeyValueStorage();
  const logger = Logger.extend('test');
  return {
    associations,
    store: new DevicePasswordStore({ associations, passwords, defaultPassword: '807190', logger }),
  };
}

test('finds passwords by serial number, in upper or lower case, and prefers the NFC id', () => {
  const { associations, store } = createStore();
  expect(store.getPasswordBySn('31ab')).toEqual({ password: '807190', isRemember: false });
  expect(store.getPasswordBySn('31ab', false)).toEqual({ password: null, isRemember: false });

  store.associateSnWithBLEId('31ab', 'ble-1');
  store.associateSnWithNFCId('31AB', 'nfc-1');
  store.associateSnWithBLEId('31ab', 'ble-2');
  expect(associations.getObject('31AB')).toEqual({ sn: '31AB', bleId: 'ble-2', nfcId: 'nfc-1' });

  store.setPasswordBySn('31ab', '111111');
  expect(store.getPassword('ble-2')).toBe('111111');
  store.setPassword('nfc-1', '222222');
  expect(store.getPasswordBySn('31ab')).toEqual({ password: '222222', isRemember: true });
  store.removePasswordBySn('31ab');
  expect(store.getPasswordById('ble-2', false).password).toBeNull();
});

test('returns the default password for a device without its own', () => {
  const { store } = createStore();
  store.setPassword('ble-1', '');
  expect(store.getPasswordById('ble-1')).toEqual({ password: '807190', isRemember: false });
  store.setDefaultPassword('654321');
  expect(store.getPasswordById('ble-1').password).toBe('654321');
  store.setPassword('ble-1', '111111');
  expect(store.getPasswordById('ble-1', true, false, true)).toEqual({
    password: '654321',
    isRemember: false,
  });
  store.setPasswordById('ble-1', '333333', true);
  store.clearAll();
  expect(store.getPasswordById('ble-1').password).toBe('807190');
  expect(store.getPasswordById('ble-1', false, false, true).password).toBe('333333');
});

describe('the build settings', () => {
  function load(settings: Record<string, string>) {
    const openKeyValueStore = jest.fn();
    jest.resetModules();
    jest.doMock('@/platform/build-settings', () => ({ buildSettings: settings }));
    jest.doMock('@/platform/key-value-store', () => ({ openKeyValueStore }));
    const { DevicePasswordManager } = require('./device-password-manager');
    const { defaultDeviceManagerConfig } = require('./device-manager-config');
    const options = openKeyValueStore.mock.calls.map(([given]) => given);
    return { DevicePasswordManager, defaultDeviceManagerConfig, dp: options.find(({ id }) => id === 'dp') };
  }

  test('define the factory password and PIN', () => {
    const { DevicePasswordManager, defaultDeviceManagerConfig } = load({
      defaultDevicePassword: '123456',
      devicePairingPin: '999999',
    });
    expect(defaultDeviceManagerConfig).toMatchObject({ password: '123456', ble: { pinCode: '999999' } });
    expect(DevicePasswordManager.getPasswordById('ble-1').password).toBe('123456');
  });

  test('define the encryption key, without which passwords are only kept in memory', () => {
    expect(load({ passwordStoreKey: 'k'.repeat(43) }).dp).toMatchObject({ encryptionKey: 'k'.repeat(43) });
    const { DevicePasswordManager, dp } = load({ passwordStoreKey: '', defaultDevicePassword: '807190' });
    expect(dp).toBeUndefined();
    DevicePasswordManager.setPassword('ble-1', '111111');
    expect(DevicePasswordManager.getPasswordById('ble-1').password).toBe('111111');
    expect(DevicePasswordManager.getPasswordById('ble-2').password).toBe('807190');
  });
});
