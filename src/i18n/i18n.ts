import { setPageLanguage } from '@/platform/page-language';
import { getSupportedLanguage, LanguageTag } from './language';
import { getSystemLanguage } from './system-language';
import { createTranslation, findText, type Translate, type Translation } from './translation';

// Replaced when the language changes, so that `t` is a new function and memoized values that depend on it are updated.
let active = createTranslation(LanguageTag['en-US']);
let initialized = false;
const listeners = new Set<() => void>();

/** For code outside components. Components need `useTranslation`, which renders them again in a new language. */
export const translate: Translate = (key, values) => active.t(key, values);

export const i18n = {
  get language(): string {
    return active.language;
  },
  get isInitialized(): boolean {
    return initialized;
  },
  t: translate,
  exists: (key: string): boolean => findText(active.language, key) !== undefined,
  getTranslation: (): Translation => active,
  /** Calls `listener` after each change of the language. Returns a function that unsubscribes. */
  subscribe(listener: () => void): () => void {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
};

/** Doesn't store the choice. */
export function changeLanguage(tag: string): void {
  if (tag === active.language) return;
  active = createTranslation(tag);
  setPageLanguage(tag);
  for (const listener of listeners) listener();
}

interface I18nOptions {
  language?: string;
  useBrowserDetector?: boolean;
}

/** Without `language`, uses the phone's language if `useBrowserDetector` is true, otherwise English. */
export function initializeI18n({ language, useBrowserDetector = false }: I18nOptions = {}): void {
  const detects = useBrowserDetector && !language;
  changeLanguage(detects ? getSystemLanguage() : getSupportedLanguage(language));
  initialized = true;
}
