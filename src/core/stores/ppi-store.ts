import { create } from 'zustand';
import { persist } from 'zustand/middleware';
import { createStoreStorage } from '../storage/store-storage';

export interface PpiSavedItem {
  /** Time of saving, in Unix milliseconds. */
  id: number;
  name: string;
  ppi: number;
  /** Width, height and size are stored as typed. */
  width: string;
  height: string;
  size: string;
  desc: string;
}

interface PpiStore {
  /** Newest first. */
  savedItems: PpiSavedItem[];
  addItem: (item: PpiSavedItem) => void;
  removeItem: (id: number) => void;
}

export const usePPIStore = create<PpiStore>()(
  persist(
    (set) => ({
      savedItems: [],
      addItem: (item) => set(({ savedItems }) => ({ savedItems: [item, ...savedItems] })),
      removeItem: (id) =>
        set(({ savedItems }) => ({ savedItems: savedItems.filter((item) => item.id !== id) })),
    }),
    { name: 'ppi-calculator', storage: createStoreStorage() },
  ),
);
