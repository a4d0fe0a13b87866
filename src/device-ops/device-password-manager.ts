import type { ChildLogger } from '@/core/log/create-logger';
import { Logger } from '@/core/log/logger';
import { KeyValueStorage } from '@/core/storage/key-value-storage';
import { buildSettings } from '@/platform/build-settings';
import { DevicePasswordStore, type PasswordStorage } from './device-password-store';

function createMemoryStorage(): PasswordStorage {
  const values = new Map<string, unknown>();
  return {
    getString: (key) => (values.get(key) as string | undefined) ?? null,
    set: (key, value) => void values.set(key, value),
    delete: (key) => void values.delete(key),
    clearAll: () => values.clear(),
  };
}

/** Without an encryption key, passwords are only kept in memory instead of being stored unencrypted. */
function openPasswordStorage(encryptionKey: string, logger: ChildLogger): PasswordStorage {
  if (encryptionKey) return new KeyValueStorage({ id: 'dp', encryptionKey });
  logger.error('the build has no password store key: device passwords are not kept');
  return createMemoryStorage();
}

const logger = Logger.extend('DevicePasswordManager');

export const DevicePasswordManager = new DevicePasswordStore({
  associations: new KeyValueStorage({ id: 'sn_id_association' }),
  passwords: openPasswordStorage(buildSettings.passwordStoreKey, logger),
  defaultPassword: buildSettings.defaultDevicePassword,
  logger,
});
