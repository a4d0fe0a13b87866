import { type ReactNode, useEffect } from 'react';
import { changeLanguage, i18n, initializeI18n } from './i18n';
import { LanguageTag } from './language';

interface LocaleProviderProps {
  children: ReactNode;
  language?: string;
  useBrowserDetector?: boolean;
}

export function LocaleProvider({
  children,
  language = LanguageTag['en-US'],
  useBrowserDetector = false,
}: LocaleProviderProps): ReactNode {
  useEffect(() => {
    if (i18n.isInitialized) changeLanguage(language);
    else initializeI18n({ useBrowserDetector });
  }, [language, useBrowserDetector]);
  return children;
}
