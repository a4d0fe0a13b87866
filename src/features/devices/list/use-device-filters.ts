import { useState } from 'react';
import {
  ALL_STATUSES,
  isDeviceListFilterActive,
  MOBILE_DEVICE_EMPTY_FILTERS,
  reconcileMobileDeviceAppliedFilters,
} from '../data/device-list-filters';
import { useDeviceSearchFields } from '../data/use-device-search-fields';

/** Returns the applied filters without models that the server no longer offers. */
export function useDeviceFilters() {
  const [filters, setFilters] = useState(MOBILE_DEVICE_EMPTY_FILTERS);
  const { statusOptions, modelOptions, isLoading, isSuccess, refetch } = useDeviceSearchFields();

  const offeredModels = modelOptions.map(({ value }) => value).filter((value) => value !== ALL_STATUSES);
  const offeredFilters = isSuccess ? reconcileMobileDeviceAppliedFilters(filters, offeredModels) : filters;
  if (offeredFilters !== filters) setFilters(offeredFilters);

  return {
    filters: offeredFilters,
    setFilters,
    isFilterActive: isDeviceListFilterActive(offeredFilters),
    statusOptions,
    modelOptions,
    areOptionsLoading: isLoading,
    refetchOptions: refetch,
  };
}
