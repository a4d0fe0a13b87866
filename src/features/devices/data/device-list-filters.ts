import type { SearchEnumValue } from '@/domain/search/search-fields';
import type { SearchCondition, SearchFilters } from '@/domain/search/search-request';

/** The filter value that stands for every status. */
export const ALL_STATUSES = 'all';

/** What the user narrowed the device list to. */
export interface DeviceListFilters {
  /** `ALL_STATUSES`, or one status that the server offers. */
  status: SearchEnumValue;
  /** In the order in which they were picked; none means every model. */
  models: readonly SearchEnumValue[];
}

export const MOBILE_DEVICE_EMPTY_FILTERS: DeviceListFilters = { status: ALL_STATUSES, models: [] };

export const isDeviceListFilterActive = ({ status, models }: DeviceListFilters): boolean =>
  status !== ALL_STATUSES || models.length > 0;

/** The search for a typed name and the chosen filters, or nothing when every device is wanted. */
export function buildMobileDeviceListFilterConfig({
  searchKey,
  filters,
}: {
  searchKey: string;
  filters: DeviceListFilters;
}): SearchFilters | undefined {
  const name = searchKey.trim();
  const conditions: SearchCondition[] = [];
  if (name) conditions.push({ field: 'name', operator: 'like', value: name });
  if (filters.status !== ALL_STATUSES) {
    conditions.push({ field: 'status', operator: 'eq', value: filters.status });
  }
  if (filters.models.length) conditions.push({ field: 'model', operator: 'in', value: filters.models });
  return conditions.length ? { logic: 'and', conditions } : undefined;
}

/**
 * Drops the models that the server no longer offers. Gives `filters` itself when nothing is dropped, so that
 * the list doesn't start anew.
 */
export function reconcileMobileDeviceAppliedFilters(
  filters: DeviceListFilters,
  offeredModels: readonly SearchEnumValue[],
): DeviceListFilters {
  const models = filters.models.filter((model) => offeredModels.includes(model));
  return models.length === filters.models.length ? filters : { ...filters, models };
}
