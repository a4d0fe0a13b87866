import { getLocales } from 'expo-localization';

/** The tag of the phone's first language, as "zh-Hans-CN". */
export const getPhoneLanguage = (): string | undefined => getLocales()[0]?.languageTag;
