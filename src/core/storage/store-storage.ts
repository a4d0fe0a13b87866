import { createJSONStorage } from 'zustand/middleware';
import { Logger } from '../log/logger';
import { persistStorage } from './persist-storage';

const log = Logger.extend('StoreStorage');

/**
 * Keeps a state store over a restart. On a full phone only that fails: the change itself holds, and whoever
 * made it goes on.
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
