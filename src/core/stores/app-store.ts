import { create } from 'zustand';
import { persist } from 'zustand/middleware';
import type { LanguageTag } from '@/i18n/language';
import { APP_PERSIST_NAME } from '../helpers/constants';
import { createStoreStorage } from '../storage/store-storage';

export type ThemeMode = 'light' | 'dark' | 'system';

interface AppStore {
  theme: ThemeMode;
  language: LanguageTag;
  /** Whether the language was ever set, by the user or from the phone's own at the first start. */
  languageInitialized: boolean;
  hapticsEnabled: boolean;
  developerMode: boolean;
  /** Offered at sign-in. */
  rememberedEmail: string;
  setTheme: (theme: ThemeMode) => void;
  setLanguage: (language: LanguageTag) => void;
  setHapticsEnabled: (hapticsEnabled: boolean) => void;
  setDeveloperMode: (developerMode: boolean) => void;
  setRememberedEmail: (rememberedEmail: string) => void;
}

/** The user's settings. They outlive a sign-out. */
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
