import { useMemo } from 'react';
import { createDefaultDeployableDeviceConditions } from '@/domain/device/deployable-devices';
import { type DeviceResource, getDeviceId } from '@/domain/device/device-resource';
import { DEVICE_ENDPOINTS } from '@/domain/endpoints/device-endpoints';
import type { SearchFilters } from '@/domain/search/search-request';
import { DEVICE_SNAPSHOT_STALE_TIME_MS, deviceQueryKeys } from '@/shell/queries/device-query-keys';
import { usePaginatedFlatList } from '@/shell/queries/use-paginated-flat-list';
import { useQueryFreshness } from '@/shell/queries/use-query-freshness';
import { useAppliedSearchKey } from '@/ui/search/use-applied-search-key';
import {
  buildMobileDeviceListFilterConfig,
  type DeviceListFilters,
  MOBILE_DEVICE_EMPTY_FILTERS,
} from './device-list-filters';

interface DeviceListOptions {
  /** "management" keeps itself fresh while it is looked at; "selection" is fetched anew for each choice. */
  purpose: 'management' | 'selection';
  pageSize?: number;
  /** The search text as typed. */
  searchKey?: string;
  appliedFilters?: DeviceListFilters;
  searchDebounceWait?: number;
  /** Only devices that can take new display content, whatever the search and the filters say. */
  deployableOnly?: boolean;
}

/** The account's devices, page by page. */
export function useDeviceList({
  purpose,
  pageSize = 20,
  searchKey = '',
  appliedFilters = MOBILE_DEVICE_EMPTY_FILTERS,
  searchDebounceWait = 500,
  deployableOnly = false,
}: DeviceListOptions) {
  const appliedSearchKey = useAppliedSearchKey(searchKey, searchDebounceWait);
  const filters = useMemo<SearchFilters | undefined>(
    () =>
      deployableOnly
        ? { logic: 'or', conditions: createDefaultDeployableDeviceConditions() }
        : buildMobileDeviceListFilterConfig({ searchKey: appliedSearchKey, filters: appliedFilters }),
    [deployableOnly, appliedSearchKey, appliedFilters],
  );

  const isManagement = purpose === 'management';
  const freshness = useQueryFreshness({
    queryKey: deviceQueryKeys.mainList(),
    staleTime: DEVICE_SNAPSHOT_STALE_TIME_MS,
    enabled: isManagement,
  });
  const list = usePaginatedFlatList<DeviceResource>({
    url: DEVICE_ENDPOINTS.search,
    method: 'post',
    queryKey: isManagement ? deviceQueryKeys.mainList() : deviceQueryKeys.selectionList(),
    pageSize,
    filters,
    getRowId: getDeviceId,
    abortOnCancel: isManagement,
    queryOptions: isManagement ? freshness : undefined,
  });
  return { ...list, appliedSearchKey };
}
