import { getPhoneLanguage } from '@/platform/phone-language';
import { getSupportedLanguage, type LanguageTag } from './language';

/** The interface language that fits the phone's own first language. */
export function getSystemLanguage(): LanguageTag {
  return getSupportedLanguage(getPhoneLanguage());
}
