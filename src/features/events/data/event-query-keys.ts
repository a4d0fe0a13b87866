import type { QueryKey } from '@tanstack/react-query';
import type { EventId } from '@/domain/events/event-resource';
import { isRecord } from '@/domain/is-record';
import type { SearchFilters } from '@/domain/search/search-request';

/** Prefix of the keys of all event lists. */
export const EVENT_LIST_QUERY_KEY = ['events', 'list', 'device-gateway'];
export const EVENT_SEARCH_FIELDS_QUERY_KEY = ['events', 'search-fields'];
export const EVENT_UNREAD_COUNT_QUERY_KEY = ['events', 'unread-count'];
export const EVENT_DETAIL_QUERY_KEY = ['events', 'detail'];

export const createEventDetailQueryKey = (eventId?: EventId): QueryKey => [
  ...EVENT_DETAIL_QUERY_KEY,
  eventId,
];

const LIST_KIND = 'mobile-event-list';

export const createMobileEventListQueryKey = (filters?: SearchFilters | null): QueryKey => [
  ...EVENT_LIST_QUERY_KEY,
  { kind: LIST_KIND, filters: filters ?? null },
];

/** Reads the filters from the key of an event list. */
export function getMobileEventListQueryFilters(queryKey: QueryKey): SearchFilters | undefined {
  const list = queryKey[EVENT_LIST_QUERY_KEY.length];
  if (!isRecord(list) || list.kind !== LIST_KIND) return undefined;
  return (list.filters as SearchFilters | null) ?? undefined;
}
