import { useState } from 'react';
import { getUnreadEventIds } from '@/domain/events/event-check';
import { useRetryOnReturn } from '@/shell/queries/use-retry-on-return';
import {
  areSameEventFilters,
  EVENT_LIST_EMPTY_FILTERS,
  hasActiveEventListQuery,
  type MobileEventFilters,
} from '../data/event-filters';
import { useEventActions } from '../data/use-event-actions';
import { useEventList } from '../data/use-event-list';
import { useEventSearchFields } from '../data/use-event-search-fields';

export function useEventsPage() {
  const [searchKey, setSearchKey] = useState('');
  const [filters, setFilters] = useState(EVENT_LIST_EMPTY_FILTERS);
  const { searchFields, options, isError: lacksOptions, refetch: refetchOptions } = useEventSearchFields();
  const list = useEventList({ searchKey, appliedFilters: filters, searchFields });
  useRetryOnReturn(list.isInitialError, list.retryInitial);
  const { checkEvent, batchCheckEvents, isBatchChecking } = useEventActions();

  function applyFilters(next: MobileEventFilters) {
    setFilters(next);
    if (areSameEventFilters(filters, next)) void list.refresh();
  }

  return {
    searchKey,
    setSearchKey,
    filters,
    applyFilters,
    isFilterActive: hasActiveEventListQuery('', filters),
    isFiltered: hasActiveEventListQuery(list.appliedSearchKey, filters),
    options,
    reloadMissingOptions: () => void (lacksOptions && refetchOptions()),
    list,
    checkEvent,
    checkAll: () => batchCheckEvents(list.events),
    canCheckAll: !isBatchChecking && getUnreadEventIds(list.events).length > 0,
    isCheckingAll: isBatchChecking,
  };
}
