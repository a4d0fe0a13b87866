import { Logger } from '@/core/log/logger';
import { useAppStore } from '@/core/stores/app-store';
import { initializeI18n } from '@/i18n/i18n';
import { getSupportedLanguage, type LanguageTag } from '@/i18n/language';
import { getPhoneLanguage } from '@/platform/phone-language';

const log = Logger.extend('App');

function settleLanguage(): LanguageTag {
  const { languageInitialized, language: storedLanguage, setLanguage } = useAppStore.getState();
  log.debug('init language', { languageInitialized, storedLanguage });
  if (languageInitialized) {
    log.info('using user-set language', { language: storedLanguage });
    return storedLanguage;
  }
  const systemLanguageTag = getPhoneLanguage();
  const language = getSupportedLanguage(systemLanguageTag);
  log.debug('detected system language', { systemLanguageTag, supportedLanguage: language });
  setLanguage(language);
  log.info('language initialized', { language });
  return language;
}

/** Uses the phone's language at the first start, and the stored language afterwards. */
export function initializeLanguage(): void {
  let language: LanguageTag = 'en-US';
  try {
    language = settleLanguage();
  } catch (error) {
    log.error('init language failed', error);
  }
  initializeI18n({ language });
}
