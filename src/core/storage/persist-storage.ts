import { openKeyValueStore } from '@/platform/key-value-store';

const store = openKeyValueStore();

/** Synchronous storage of all persisted Zustand stores. */
export const persistStorage = {
  getItem: (name: string): string | null => store.getString(name) ?? null,
  setItem: (name: string, value: string): void => store.set(name, value),
  removeItem: (name: string): void => void store.remove(name),
};
