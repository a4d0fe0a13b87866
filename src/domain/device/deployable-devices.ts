import type { SearchCondition } from '../search/search-request';

/** Finds the devices that can take content; the conditions are joined with "or". */
export function createDefaultDeployableDeviceConditions(): SearchCondition[] {
  return ['online', 'alarm'].map((value) => ({ field: 'status', operator: 'eq', value }));
}
