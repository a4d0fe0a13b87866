import type { FlatListProps } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n/use-translation';
import { Text } from '@/ui/kit/text';
import { RefreshControl } from '@/ui/list/refresh-control';
import { RefreshIndicator } from '@/ui/list/refresh-indicator';
import { useMovingRows } from '@/ui/list/use-moving-rows';
import type { usePaginatedFlatList } from './use-paginated-flat-list';
import { useSpacedEndReports } from './use-spaced-end-reports';

interface PagedListProps<Row>
  extends Pick<FlatListProps<Row>, 'renderItem' | 'extraData' | 'ListEmptyComponent'> {
  list: ReturnType<typeof usePaginatedFlatList<Row>>;
  /** Those of the loaded rows that a search has found; all of them without it. */
  rows?: readonly Row[];
  getRowId: (row: Row) => string;
  /** These two in place of the list's own, on a page that reloads more with it. */
  isRefreshing?: boolean;
  onRefresh?: () => unknown;
  /** What is covered of the list's end. */
  bottomInset?: number;
  /** Already inside the edges of a sheet. */
  isInSheet?: boolean;
  /** Between the rows, where they keep no distance themselves. */
  gap?: number;
}

/** The rows of a paged list: pulled down they load anew, scrolled to their end they go on. */
export function PagedList<Row>({
  list,
  rows = list.allData,
  getRowId,
  isRefreshing = list.isUserRefreshing,
  onRefresh = list.onRefresh,
  bottomInset = 0,
  isInSheet = false,
  gap = 12,
  ...drawing
}: PagedListProps<Row>) {
  const { t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  const movingRows = useMovingRows(rows, getRowId);
  const reportEnd = useSpacedEndReports(() => void list.onEndReached());
  return (
    <Animated.FlatList
      {...drawing}
      {...movingRows}
      keyExtractor={getRowId}
      className="flex-1"
      contentContainerStyle={{
        flexGrow: 1,
        gap,
        paddingTop: isInSheet ? 0 : 12,
        paddingHorizontal: isInSheet ? 0 : 16,
        paddingBottom: (isInSheet ? 12 : bottom + 24) + bottomInset,
      }}
      keyboardDismissMode="on-drag"
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      // An empty list is at its end too, and would have the second page loaded right after the first.
      onEndReached={list.allData.length > 0 ? reportEnd : undefined}
      onEndReachedThreshold={0.5}
      refreshControl={<RefreshControl refreshing={isRefreshing} onRefresh={onRefresh} />}
      ListHeaderComponent={isRefreshing ? <RefreshIndicator refreshing /> : undefined}
      ListFooterComponent={
        list.isFetchingNextPage ? (
          <Text className="py-2 text-center text-typography-auxiliary">{t('common.messages.loading')}</Text>
        ) : undefined
      }
    />
  );
}
