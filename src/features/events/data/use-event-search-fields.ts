import { useQuery } from '@tanstack/react-query';
import { useMemo } from 'react';
import { EVENT_ENDPOINTS } from '@/domain/endpoints/event-endpoints';
import type { SearchFieldDefinition } from '@/domain/search/search-fields';
import { httpClient } from '@/shell/services/services';
import { getMobileEventFilterOptions } from './event-filter-options';
import { EVENT_SEARCH_FIELDS_QUERY_KEY } from './event-query-keys';

const NO_FIELDS: readonly SearchFieldDefinition[] = [];

async function fetchSearchFields(): Promise<readonly SearchFieldDefinition[]> {
  const reply = await httpClient.get<{ data?: SearchFieldDefinition[] | null }>(EVENT_ENDPOINTS.searchFields);
  return reply.data?.data ?? NO_FIELDS;
}

/** What the server lets the event list be searched and narrowed by. */
export function useEventSearchFields() {
  const {
    data: searchFields = NO_FIELDS,
    isLoading,
    isError,
    refetch,
  } = useQuery({
    queryKey: EVENT_SEARCH_FIELDS_QUERY_KEY,
    queryFn: fetchSearchFields,
    retry: false,
    refetchOnWindowFocus: false,
  });
  const options = useMemo(() => getMobileEventFilterOptions(searchFields), [searchFields]);
  return { searchFields, options, isLoading, isError, refetch };
}
