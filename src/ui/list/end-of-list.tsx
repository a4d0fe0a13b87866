import { useTranslation } from '@/i18n/use-translation';
import { HapticButton } from '../feedback/haptic-button';
import { Loading } from '../feedback/loading';
import { Box } from '../kit/box';
import { ButtonText } from '../kit/button';
import { Text } from '../kit/text';
import type { EndlessSource } from './use-end-of-list';

export interface EndOfListTexts {
  /** Replaces the spinner. */
  loadingText?: string;
  /** Shown beside the retry button. */
  failureText?: string;
  retryText?: string;
}

type EndOfListProps = EndOfListTexts &
  Pick<EndlessSource, 'isLoadingMore' | 'isLoadMoreError' | 'retryLoadMore'>;

/**
 * Shows below the last row that further rows are loading, or that loading them has failed.
 *
 * The height never changes: otherwise the list would report its end again, and a failing page would be requested in a
 * loop.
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
