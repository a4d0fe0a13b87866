import { useEffect, useRef } from 'react';
import { useStableCallback } from '../widgets/use-stable-callback';

/** Where the rows of a list come from, page by page. */
export interface EndlessSource {
  /** With those that a search leaves out, unless the search itself goes on at the end. */
  rowCount: number;
  /** The rows are being loaded, anew or further ones. */
  isFetching: boolean;
  isLoadingMore: boolean;
  isLoadMoreError: boolean;
  /** Does nothing while the list is loading, and at its very end. Only that end tells of a silent failure. */
  loadMore: (options?: { isSilent?: boolean }) => Promise<unknown>;
  retryLoadMore: () => unknown;
  isRefreshing: boolean;
  refresh: () => unknown;
}

/**
 * Loads on at the end of a list. The list reports its end once, and the report may come while the rows are loaded
 * anew, or the page it asked for may be called off: as long as no rows are added, the end is still in sight. Some
 * lists are loaded anew every few seconds, and would complain that often.
 */
export function useEndOfList({ rowCount, isFetching, isLoadMoreError, loadMore }: EndlessSource): () => void {
  const countAtEnd = useRef(0);
  useEffect(() => {
    if (!isFetching && !isLoadMoreError && rowCount === countAtEnd.current) {
      void loadMore({ isSilent: true });
    }
  }, [rowCount, isFetching, isLoadMoreError, loadMore]);

  return useStableCallback(() => {
    countAtEnd.current = rowCount;
    void loadMore();
  });
}
