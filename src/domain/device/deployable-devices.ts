import type { SearchCondition } from '../search/search-request';

/** Conditions for devices that can receive content, to be combined with "or". */
export function createDefaultDeployableDeviceConditions(): SearchCondition[] {
  return ['online', 'alarm'].map((value) => ({ field: 'status', operator: 'eq', value }));
}
