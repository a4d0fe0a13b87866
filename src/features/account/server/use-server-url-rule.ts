import { isValidServerUrl } from '@/core/server/server-url';
import { useTranslation } from '@/i18n/use-translation';

/** The rule of a field for a server's address. Blanks around it, as keyboards leave them, do no harm. */
export function useServerUrlRule() {
  const { t } = useTranslation();
  return (text: string) => text === '' || isValidServerUrl(text.trim()) || t('app.server.invalidUrl');
}
