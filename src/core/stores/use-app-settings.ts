import { changeLanguage } from '@/i18n/i18n';
import type { LanguageTag } from '@/i18n/language';
import { useAppStore } from './app-store';

function switchLanguage(language: LanguageTag): void {
  useAppStore.getState().setLanguage(language);
  changeLanguage(language);
}

export function useAppSettings() {
  const store = useAppStore();
  return {
    language: store.language,
    theme: store.theme,
    hapticsEnabled: store.hapticsEnabled,
    developerMode: store.developerMode,
    switchLanguage,
    switchTheme: store.setTheme,
    switchHaptics: store.setHapticsEnabled,
    switchDeveloperMode: store.setDeveloperMode,
    setRememberedEmail: store.setRememberedEmail,
  };
}
