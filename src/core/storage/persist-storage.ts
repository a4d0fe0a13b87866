import { openKeyValueStore } from '@/platform/key-value-store';

const store = openKeyValueStore();

/** Where every persisted state store keeps its JSON text, synchronously and under its own name. */
export const persistStorage = {
  getItem: (name: string): string | null => store.getString(name) ?? null,
  setItem: (name: string, value: string): void => store.set(name, value),
  removeItem: (name: string): void => void store.remove(name),
};
