import { useMemo } from 'react';
import { changeLanguage, i18n } from './i18n';
import type { Translate } from './translation';
import { useTranslation } from './use-translation';

interface I18nProvider {
  translate: Translate;
  changeLocale: (tag: string) => Promise<void>;
  getLocale: () => string;
}

/** For components that expect the translation functions as one object. */
export function useI18nProvider(): I18nProvider {
  const { t } = useTranslation();
  return useMemo(
    () => ({
      translate: t,
      changeLocale: async (tag) => changeLanguage(tag),
      getLocale: () => i18n.language,
    }),
    [t],
  );
}
