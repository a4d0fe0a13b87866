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

/** Opens a named store of small values, or the default one when given no options. */
export function openKeyValueStore(options?: KeyValueStoreOptions): KeyValueStore {
  return createMMKV(options);
}
