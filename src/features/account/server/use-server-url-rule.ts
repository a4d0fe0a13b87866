import { isValidServerUrl } from '@/core/server/server-url';
import { useTranslation } from '@/i18n/use-translation';

/** Allows spaces around the URL, which keyboards may add. The caller has to trim them. */
export function useServerUrlRule() {
  const { t } = useTranslation();
  return (text: string) => text === '' || isValidServerUrl(text.trim()) || t('app.server.invalidUrl');
}
