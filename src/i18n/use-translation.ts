import { useSyncExternalStore } from 'react';
import { i18n } from './i18n';
import type { Translate } from './translation';

/** Renders the component again when the language changes. */
export function useTranslation(): { t: Translate; i18n: typeof i18n } {
  const { t } = useSyncExternalStore(i18n.subscribe, i18n.getTranslation);
  return { t, i18n };
}
