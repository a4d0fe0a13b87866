import { useTranslation } from '@/i18n/use-translation';
import { useQuestion } from '@/ui/dialogs/use-question';
import { useStableCallback } from '@/ui/widgets/use-stable-callback';
import type { AskAboutHttp } from './private-servers';

/** Asks whether a password may go over http to a server that was saved with https. A no ends the whole attempt. */
export function useHttpQuestion(): (attempt: AbortController) => AskAboutHttp {
  const { t } = useTranslation();
  const ask = useQuestion();
  return useStableCallback((attempt) => async () => {
    const title = t('app.serverConfig.unencrypted');
    const body = t('app.serverConfig.unencryptedQuestion');
    const isAgreed = await ask({ title, body, confirmAction: 'negative' }, attempt.signal);
    if (!isAgreed) attempt.abort();
    return isAgreed;
  });
}
