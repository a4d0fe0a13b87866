import { useMemo } from 'react';
import { EVENT_ENDPOINTS } from '@/domain/endpoints/event-endpoints';
import type { SearchFieldDefinition } from '@/domain/search/search-fields';
import { useSearchFields } from '@/shell/queries/use-search-fields';
import { getMobileEventFilterOptions } from './event-filter-options';
import { EVENT_SEARCH_FIELDS_QUERY_KEY } from './event-query-keys';

const NO_FIELDS: readonly SearchFieldDefinition[] = [];

export function useEventSearchFields() {
  const {
    data: searchFields = NO_FIELDS,
    isLoading,
    isError,
    refetch,
  } = useSearchFields({ url: EVENT_ENDPOINTS.searchFields, queryKey: EVENT_SEARCH_FIELDS_QUERY_KEY });
  const options = useMemo(() => getMobileEventFilterOptions(searchFields), [searchFields]);
  return { searchFields, options, isLoading, isError, refetch };
}
