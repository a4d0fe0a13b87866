import { useTranslation } from '@/i18n/use-translation';
import type { ButtonAction } from '../kit/button-style';
import { useModal } from '../modal/use-modal';
import { useStableCallback } from '../widgets/use-stable-callback';

interface Question {
  title: string;
  body: string;
  /** "Confirm" unless told otherwise. */
  confirmText?: string;
  confirmAction?: ButtonAction;
}

/** Asks in the middle of something and waits for the answer. A question that is closed, or no longer matters, is a no. */
export function useQuestion() {
  const { t } = useTranslation();
  const { show, hide } = useModal();
  return useStableCallback(
    ({ title, body, confirmText, confirmAction = 'primary' }: Question, signal?: AbortSignal) =>
      new Promise<boolean>((resolve) => {
        const settle = (isYes: boolean) => {
          signal?.removeEventListener('abort', refuse);
          resolve(isYes);
        };
        const answer = (isYes: boolean) => () => {
          settle(isYes);
          hide();
        };
        const refuse = answer(false);
        if (signal?.aborted) return resolve(false);
        signal?.addEventListener('abort', refuse);
        show({
          title,
          body,
          size: 'sm',
          onClose: () => settle(false),
          buttons: [
            { text: t('common.buttons.cancel'), action: 'default', onPress: refuse },
            {
              text: confirmText ?? t('common.buttons.confirm'),
              action: confirmAction,
              onPress: answer(true),
            },
          ],
        });
      }),
  );
}
