import { createJSONStorage } from 'zustand/middleware';
import { Logger } from '../log/logger';
import { persistStorage } from './persist-storage';

const log = Logger.extend('StoreStorage');

/**
 * Storage for a persisted Zustand store. When a write fails, e.g. on a full phone, the store keeps its new state in
 * memory and the error is only logged.
 */
export const createStoreStorage = <State>() =>
  createJSONStorage<State>(() => ({
    ...persistStorage,
    setItem: (name, value) => {
      try {
        persistStorage.setItem(name, value);
      } catch (error) {
        log.error(`failed to save ${name}:`, error);
      }
    },
  }));
