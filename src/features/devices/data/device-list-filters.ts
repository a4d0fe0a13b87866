import type { SearchEnumValue } from '@/domain/search/search-fields';
import type { SearchCondition, SearchFilters } from '@/domain/search/search-request';

export const ALL_STATUSES = 'all';

export interface DeviceListFilters {
  /** `ALL_STATUSES`, or one status that the server offers. */
  status: SearchEnumValue;
  /** In the order of selection. An empty list matches every model. */
  models: readonly SearchEnumValue[];
}

export const MOBILE_DEVICE_EMPTY_FILTERS: DeviceListFilters = { status: ALL_STATUSES, models: [] };

export const isDeviceListFilterActive = ({ status, models }: DeviceListFilters): boolean =>
  status !== ALL_STATUSES || models.length > 0;

/** Returns undefined when there is neither a search text nor a filter. */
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

/** Removes models that the server no longer offers. Returns the same object when nothing changes. */
export function reconcileMobileDeviceAppliedFilters(
  filters: DeviceListFilters,
  offeredModels: readonly SearchEnumValue[],
): DeviceListFilters {
  const models = filters.models.filter((model) => offeredModels.includes(model));
  return models.length === filters.models.length ? filters : { ...filters, models };
}
