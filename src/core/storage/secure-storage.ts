import { deleteKeychainItem, readKeychainItem, writeKeychainItem } from '@/platform/keychain';

const SERVICE = 'vorq-qel-secure-storage-v2';

/** Earlier app versions used the keychain's default service. Their items are moved on the first read. */
async function migrateLegacyItem(key: string, value: string): Promise<void> {
  try {
    await writeKeychainItem(key, value, SERVICE);
    await deleteKeychainItem(key);
  } catch {
    // If the item could not be written, the next read tries again.
  }
}

/** Stores secrets, such as tokens, in the phone's keychain. */
export const secureStorage = {
  async getItem(key: string): Promise<string | null> {
    const value = await readKeychainItem(key, SERVICE);
    if (value !== null) return value;
    const legacyValue = await readKeychainItem(key);
    if (legacyValue !== null) await migrateLegacyItem(key, legacyValue);
    return legacyValue;
  },

  setItem: (key: string, value: string): Promise<void> => writeKeychainItem(key, value, SERVICE),

  async deleteItem(key: string): Promise<void> {
    const outcomes = await Promise.allSettled([deleteKeychainItem(key, SERVICE), deleteKeychainItem(key)]);
    const failure = outcomes.find((outcome) => outcome.status === 'rejected');
    if (failure) throw failure.reason;
  },
};
