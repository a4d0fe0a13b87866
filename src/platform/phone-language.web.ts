// Asking the library would work out each language's calendar, currency and units as well, before anything is shown.
export const getPhoneLanguage = (): string | undefined => globalThis.navigator?.language;
