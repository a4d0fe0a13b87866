import { getPhoneLanguage } from '@/platform/phone-language';
import { getSupportedLanguage, type LanguageTag } from './language';

export function getSystemLanguage(): LanguageTag {
  return getSupportedLanguage(getPhoneLanguage());
}
