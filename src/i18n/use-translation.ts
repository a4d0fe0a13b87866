import { useSyncExternalStore } from 'react';
import { i18n } from './i18n';
import type { Translate } from './translation';

/** The texts for a component, which renders again when the language changes. `i18n.language` is the active tag. */
export function useTranslation(): { t: Translate; i18n: typeof i18n } {
  const { t } = useSyncExternalStore(i18n.subscribe, i18n.getTranslation);
  return { t, i18n };
}
