import { setPageLanguage } from '@/platform/page-language';
import { getSupportedLanguage, LanguageTag } from './language';
import { getSystemLanguage } from './system-language';
import { createTranslation, findText, type Translate, type Translation } from './translation';

// Replaced as a whole by every switch, so that what a component remembers by its `t` is worked out anew.
let active = createTranslation(LanguageTag['en-US']);
let initialized = false;
const listeners = new Set<() => void>();

/** The text of a key in the language in force at the time of the call. Components take `useTranslation`. */
export const translate: Translate = (key, values) => active.t(key, values);

/** The app's one translation, for code outside components. */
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
  /** Calls `listener` after every switch of the language, until the returned function is called. */
  subscribe(listener: () => void): () => void {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
};

/** Switches the interface at once. Storing the choice is the caller's part. */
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

/** Settles the language at start-up: the given one, else English, or the system's own when asked to detect it. */
export function initializeI18n({ language, useBrowserDetector = false }: I18nOptions = {}): void {
  const detects = useBrowserDetector && !language;
  changeLanguage(detects ? getSystemLanguage() : getSupportedLanguage(language));
  initialized = true;
}
