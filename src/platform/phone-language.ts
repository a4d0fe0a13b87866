import { getLocales } from 'expo-localization';

/** Returns a language tag such as "zh-Hans-CN". */
export const getPhoneLanguage = (): string | undefined => getLocales()[0]?.languageTag;
