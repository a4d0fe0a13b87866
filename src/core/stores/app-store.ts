import { create } from 'zustand';
import { persist } from 'zustand/middleware';
import type { LanguageTag } from '@/i18n/language';
import { APP_PERSIST_NAME } from '../helpers/constants';
import { createStoreStorage } from '../storage/store-storage';

export type ThemeMode = 'light' | 'dark' | 'system';

interface AppStore {
  theme: ThemeMode;
  language: LanguageTag;
  /** True once the language was set, by the user or from the phone's language at the first start. */
  languageInitialized: boolean;
  hapticsEnabled: boolean;
  developerMode: boolean;
  /** Prefilled on the sign-in page. */
  rememberedEmail: string;
  setTheme: (theme: ThemeMode) => void;
  setLanguage: (language: LanguageTag) => void;
  setHapticsEnabled: (hapticsEnabled: boolean) => void;
  setDeveloperMode: (developerMode: boolean) => void;
  setRememberedEmail: (rememberedEmail: string) => void;
}

/** User settings, kept after signing out. */
export const useAppStore = create<AppStore>()(
  persist(
    (set) => ({
      theme: 'system',
      language: 'en-US',
      languageInitialized: false,
      hapticsEnabled: true,
      developerMode: false,
      rememberedEmail: '',
      setTheme: (theme) => set({ theme }),
      setLanguage: (language) => set({ language, languageInitialized: true }),
      setHapticsEnabled: (hapticsEnabled) => set({ hapticsEnabled }),
      setDeveloperMode: (developerMode) => set({ developerMode }),
      setRememberedEmail: (rememberedEmail) => set({ rememberedEmail }),
    }),
    { name: APP_PERSIST_NAME, storage: createStoreStorage() },
  ),
);
