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

/** Key length of AES-256. The store can't be opened with a longer key. */
const KEY_BYTES = 32;

/** Opens the default store when there are no options. */
export function openKeyValueStore(options?: KeyValueStoreOptions): KeyValueStore {
  if (!options?.encryptionKey) return createMMKV(options);
  const encryptionKey = options.encryptionKey.slice(0, KEY_BYTES);
  return createMMKV({ ...options, encryptionKey, encryptionType: 'AES-256' });
}
