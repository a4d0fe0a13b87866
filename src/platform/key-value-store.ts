import { createMMKV } from 'react-native-mmkv';

export interface KeyValueStoreOptions {
  id: string;
  encryptionKey?: string;
  debug?: boolean;
}

export interface KeyValueStore {
  set: (key: string, value: string | number | boolean) => void;
  getString: (key: string) => string | undefined;
  getNumber: (key: string) => number | undefined;
  getBoolean: (key: string) => boolean | undefined;
  remove: (key: string) => void;
  clearAll: () => void;
}

/** What the store's cipher takes (AES-256). It refuses to open with a longer key. */
const KEY_BYTES = 32;

/** Opens a named store of small values, or the default one when given no options. */
export function openKeyValueStore(options?: KeyValueStoreOptions): KeyValueStore {
  if (!options?.encryptionKey) return createMMKV(options);
  const encryptionKey = options.encryptionKey.slice(0, KEY_BYTES);
  return createMMKV({ ...options, encryptionKey, encryptionType: 'AES-256' });
}
