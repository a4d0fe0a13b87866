import { type KeyValueStore, type KeyValueStoreOptions, openKeyValueStore } from '@/platform/key-value-store';

type StoredType = 'number' | 'string' | 'boolean' | 'object' | 'null' | (string & {});

let instanceCount = 0;

/**
 * Storage for small values. The type of a value is only known until the app restarts: after that, `get` reads every
 * value as text, so use `getObject` for persisted objects.
 *
 * Errors go to the console because the logger itself depends on this class.
 */
export class KeyValueStorage {
  readonly storage?: KeyValueStore;
  readonly keyTypeMap = new Map<string, StoredType>();

  constructor(options: Partial<KeyValueStoreOptions> = {}) {
    try {
      this.storage = openKeyValueStore({ id: `storage_${++instanceCount}`, debug: false, ...options });
    } catch (error) {
      console.error('storage init error', error);
    }
  }

  set(key: string, value: unknown): void {
    try {
      const isPlain = typeof value === 'number' || typeof value === 'string' || typeof value === 'boolean';
      this.storage?.set(key, isPlain ? value : JSON.stringify(value));
      this.keyTypeMap.set(key, this.getType(value));
    } catch (error) {
      console.error(`Error setting [${key}] to storage:`, error);
    }
  }

  get(key: string): unknown {
    switch (this.keyTypeMap.get(key)) {
      case 'number':
        return this.getNumber(key);
      case 'boolean':
        return this.getBoolean(key);
      case 'object':
        return this.getObject(key);
      default:
        return this.getString(key);
    }
  }

  getString(key: string): string | null {
    return this.storage?.getString(key) ?? null;
  }

  getNumber(key: string): number | null {
    return this.storage?.getNumber(key) ?? null;
  }

  getBoolean(key: string): boolean | null {
    return this.storage?.getBoolean(key) ?? null;
  }

  getObject<T = unknown>(key: string): T | null {
    const text = this.getString(key);
    if (text === null) return null;
    try {
      return JSON.parse(text);
    } catch (error) {
      console.error('get object error:', error);
      return null;
    }
  }

  delete(key: string): void {
    this.storage?.remove(key);
  }

  clearAll(): void {
    this.storage?.clearAll();
  }

  getType(value: unknown): StoredType {
    return value === null ? 'null' : typeof value;
  }
}
