import { useTranslation } from '@/i18n/use-translation';
import { HapticButton } from '../feedback/haptic-button';
import { Loading } from '../feedback/loading';
import { Box } from '../kit/box';
import { ButtonText } from '../kit/button';
import { Text } from '../kit/text';
import type { EndlessSource } from './use-end-of-list';

export interface EndOfListTexts {
  /** In place of a spinner. */
  loadingText?: string;
  /** Beside the button that tries again. */
  failureText?: string;
  retryText?: string;
}

type EndOfListProps = EndOfListTexts &
  Pick<EndlessSource, 'isLoadingMore' | 'isLoadMoreError' | 'retryLoadMore'>;

/**
 * Below the last row: more of them are on their way, or have failed to come.
 *
 * Always of one height: a list of another length is at another end, and a page that fails would be asked for again
 * and again.
 */
export function EndOfList({
  isLoadingMore,
  isLoadMoreError,
  retryLoadMore,
  loadingText,
  failureText,
  retryText,
}: EndOfListProps) {
  const { t } = useTranslation();
  const failure = failureText ?? t('common.list.loadMoreFailed');
  return (
    <Box className="h-14 flex-row items-center justify-center gap-3">
      {isLoadingMore &&
        (loadingText ? <Text className="text-typography-auxiliary">{loadingText}</Text> : <Loading />)}
      {isLoadMoreError && (
        <>
          {failure && <Text className="shrink text-sm text-typography-auxiliary">{failure}</Text>}
          <HapticButton variant="link" className="min-h-12" onPress={() => void retryLoadMore()}>
            <ButtonText size="sm">{retryText ?? t('common.buttons.retry')}</ButtonText>
          </HapticButton>
        </>
      )}
    </Box>
  );
}
