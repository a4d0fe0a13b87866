import { useEffect } from 'react';
import type { ListLoad } from '@/ui/list/list-state';
import { useSearchKey } from '@/ui/search/use-search-key';
import type { usePaginatedFlatList } from './use-paginated-flat-list';

/** They fill a screen, so that the list can be scrolled to its end for more. */
const ENOUGH_ROWS = 20;

/**
 * A search through the loaded rows that goes on through those still to come: while it finds few, and at the end of what
 * it has found, until there is more of it.
 */
export function usePagedSearch<Row extends object>(
  list: ReturnType<typeof usePaginatedFlatList<Row>>,
  keys: readonly (keyof Row)[],
) {
  const search = useSearchKey(list.allData, keys);
  const { isFetching, isLoadMoreError, loadMore } = list.source;
  const goesOn =
    list.hasNextPage && search.searchKey.trim() !== '' && search.searchResult.length < ENOUGH_ROWS;
  useEffect(() => {
    if (goesOn && !isFetching && !isLoadMoreError) void loadMore();
  }, [goesOn, isFetching, isLoadMoreError, loadMore]);

  const load: ListLoad = goesOn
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
