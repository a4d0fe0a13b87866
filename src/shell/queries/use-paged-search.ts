import { useEffect } from 'react';
import type { ListLoad } from '@/ui/list/list-state';
import { useSearchKey } from '@/ui/search/use-search-key';
import type { usePaginatedFlatList } from './use-paginated-flat-list';

/** Enough to fill a screen, so that the user can scroll to the end to load more. */
const MIN_RESULTS = 20;

/**
 * Searches the loaded rows. Loads further pages until the results fill the screen, and when the user reaches the end of
 * the results.
 */
export function usePagedSearch<Row extends object>(
  list: ReturnType<typeof usePaginatedFlatList<Row>>,
  keys: readonly (keyof Row)[],
) {
  const search = useSearchKey(list.allData, keys);
  const { isFetching, isLoadMoreError, loadMore } = list.source;
  const needsMoreRows =
    list.hasNextPage && search.searchKey.trim() !== '' && search.searchResult.length < MIN_RESULTS;
  useEffect(() => {
    if (needsMoreRows && !isFetching && !isLoadMoreError) void loadMore();
  }, [needsMoreRows, isFetching, isLoadMoreError, loadMore]);

  const load: ListLoad = needsMoreRows
    ? { isLoading: true, failure: isLoadMoreError ? list.loadErrorMessage : undefined, onRetry: loadMore }
    : list.source;
  return {
    ...search,
    /** For `EndlessList`. */
    source: { ...list.source, rowCount: search.searchResult.length },
    /** For `ListState`. */
    load,
  };
}
