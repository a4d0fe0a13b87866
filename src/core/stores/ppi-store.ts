import { create } from 'zustand';
import { persist } from 'zustand/middleware';
import { createStoreStorage } from '../storage/store-storage';

export interface PpiSavedItem {
  /** When it was saved, in ms. */
  id: number;
  name: string;
  ppi: number;
  /** The inputs as typed, as are the two below. */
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

/** What the user saved in the PPI calculator. */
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
