import type { InfiniteData, QueryClient } from '@tanstack/react-query';
import { replaceCachedData } from '@/core/queries/replace-cached-data';
import { reconcileCheckedEventPages } from '@/domain/events/event-check';
import type { EventId, EventResource } from '@/domain/events/event-resource';
import type { CursorPageResponse } from '@/domain/search/page-response';
import {
  EVENT_LIST_QUERY_KEY,
  EVENT_UNREAD_COUNT_QUERY_KEY,
  getMobileEventListQueryFilters,
} from './event-query-keys';

type EventPages = InfiniteData<CursorPageResponse<EventResource>>;

/** Updates the cached event lists and the unread count after the server has marked events as read. */
export async function applyCheckedEvents(queryClient: QueryClient, ids: readonly EventId[]): Promise<void> {
  const lists = { queryKey: EVENT_LIST_QUERY_KEY };
  const cache = queryClient.getQueryCache();
  const loading = cache.findAll({
    ...lists,
    type: 'active',
    fetchStatus: 'fetching',
    predicate: ({ state }) => !state.fetchMeta?.fetchMore,
  });

  // The response to an earlier request would show the events as unread again.
  await queryClient.cancelQueries(lists);
  for (const query of cache.findAll(lists)) {
    const cached = query.state.data as EventPages | undefined;
    if (!cached?.pages) continue;
    const pages = reconcileCheckedEventPages(
      cached.pages,
      ids,
      getMobileEventListQueryFilters(query.queryKey),
    );
    if (pages !== cached.pages) replaceCachedData(queryClient, query, { ...cached, pages });
  }

  void queryClient.invalidateQueries({ ...lists, refetchType: 'none' });
  void queryClient.invalidateQueries({ queryKey: EVENT_UNREAD_COUNT_QUERY_KEY, exact: true });
  // Restart the requests cancelled above: a list without data would otherwise stay empty.
  void queryClient.refetchQueries({ predicate: (query) => loading.includes(query) });
}
