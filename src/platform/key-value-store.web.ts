import { openBrowserStorage } from './browser-storage';
import type { KeyValueStore, KeyValueStoreOptions } from './key-value-store';

const storage = openBrowserStorage('localStorage');

/** Ignores the encryption key: in the browser there are only simulated devices, so no password needs protection. */
export function openKeyValueStore({ id }: KeyValueStoreOptions = { id: 'default' }): KeyValueStore {
  const prefix = `${id}/`;
  const getString = (key: string) => storage.getItem(prefix + key) ?? undefined;
  return {
    set: (key, value) => storage.setItem(prefix + key, String(value)),
    getString,
    getNumber(key) {
      const text = getString(key);
      return text === undefined ? undefined : Number(text);
    },
    getBoolean(key) {
      const text = getString(key);
      return text === undefined ? undefined : text === 'true';
    },
    remove: (key) => storage.removeItem(prefix + key),
    clearAll() {
      for (const name of storage.names()) if (name.startsWith(prefix)) storage.removeItem(name);
    },
  };
}
