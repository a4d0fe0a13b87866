import { FlatList, type FlatListProps } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { HapticButton } from '@/ui/feedback/haptic-button';
import { Loading } from '@/ui/feedback/loading';
import { Box } from '@/ui/kit/box';
import { ButtonText } from '@/ui/kit/button';
import { Text } from '@/ui/kit/text';
import { RefreshControl } from '@/ui/list/refresh-control';
import { RefreshIndicator } from '@/ui/list/refresh-indicator';
import { type EndlessSource, useEndOfList } from './use-end-of-list';

interface LoadMoreError {
  text?: string;
  /** On the button that tries again. */
  retryLabel: string;
}

interface EndlessListProps<Row>
  extends Pick<
    FlatListProps<Row>,
    'renderItem' | 'extraData' | 'ListEmptyComponent' | 'onEndReachedThreshold'
  > {
  source: EndlessSource & {
    isLoadingMore: boolean;
    retryLoadMore: () => unknown;
    isRefreshing: boolean;
    refresh: () => unknown;
  };
  rows: readonly Row[];
  getRowKey: (row: Row) => string;
  loadMoreError: LoadMoreError;
  /** Between the rows, where they keep no distance themselves. */
  gap?: number;
  paddingTop?: number;
  /** What is covered of the list's end. */
  bottomInset?: number;
}

/** Rows that go on at their end: it shows when more of them are loaded, and when that has failed. */
export function EndlessList<Row>({
  source,
  rows,
  getRowKey,
  loadMoreError,
  gap,
  paddingTop = 0,
  bottomInset = 0,
  ...drawing
}: EndlessListProps<Row>) {
  const { bottom } = useSafeAreaInsets();
  const onEndReached = useEndOfList(rows.length, source);
  const { isRefreshing, refresh } = source;
  return (
    <FlatList
      onEndReachedThreshold={0.5}
      {...drawing}
      data={rows}
      keyExtractor={getRowKey}
      className="flex-1"
      contentContainerStyle={{
        flexGrow: 1,
        gap,
        paddingTop,
        paddingHorizontal: 16,
        paddingBottom: bottom + bottomInset,
      }}
      keyboardDismissMode="on-drag"
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      onEndReached={onEndReached}
      refreshControl={<RefreshControl refreshing={isRefreshing} onRefresh={refresh} />}
      ListHeaderComponent={<RefreshIndicator refreshing={isRefreshing} />}
      ListFooterComponent={<EndOfList {...source} error={loadMoreError} />}
    />
  );
}

interface EndOfListProps
  extends Pick<EndlessListProps<unknown>['source'], 'isLoadingMore' | 'isLoadMoreError' | 'retryLoadMore'> {
  error: LoadMoreError;
}

/**
 * Always of one height: a list of another length is at another end, and a page that fails would be asked for again
 * and again.
 */
const EndOfList = ({ isLoadingMore, isLoadMoreError, retryLoadMore, error }: EndOfListProps) => (
  <Box className="h-14 flex-row items-center justify-center gap-3">
    {isLoadingMore && <Loading />}
    {isLoadMoreError && (
      <>
        {error.text && <Text className="shrink text-sm text-typography-auxiliary">{error.text}</Text>}
        <HapticButton variant="link" className="min-h-12" onPress={() => void retryLoadMore()}>
          <ButtonText size="sm">{error.retryLabel}</ButtonText>
        </HapticButton>
      </>
    )}
  </Box>
);
