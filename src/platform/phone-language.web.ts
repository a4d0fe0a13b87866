// expo-localization would also determine the calendar, currency and units of each language and delay the first render.
export const getPhoneLanguage = (): string | undefined => globalThis.navigator?.language;
