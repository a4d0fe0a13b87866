import { useEffect, useRef } from 'react';
import { useStableCallback } from '@/ui/widgets/use-stable-callback';
import type { useEventList } from '../data/use-event-list';

/**
 * Loads on at the end of the list. The list reports its end once, and the report may come while the rows are
 * loaded anew, or the page it asked for may be called off: as long as no rows are added, the end is still in sight.
 */
export function useEndOfEvents(list: ReturnType<typeof useEventList>): () => void {
  const { events, isFetching, isLoadMoreError, loadMore } = list;
  const countAtEnd = useRef(0);
  useEffect(() => {
    if (!isFetching && !isLoadMoreError && events.length <= countAtEnd.current) void loadMore();
  }, [events.length, isFetching, isLoadMoreError, loadMore]);

  return useStableCallback(() => {
    countAtEnd.current = events.length;
    void loadMore();
  });
}
