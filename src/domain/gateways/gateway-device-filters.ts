import type { DeviceSignalLevel } from '../device/device-signal-level';
import { isSerialNumber } from '../model/is-serial-number';
import { getSearchFieldMetaByName, type SearchFieldDefinition } from '../search/search-fields';
import type { SearchCondition, SearchFilters } from '../search/search-request';
import { isGatewayStatus } from './gateway-display-status';
import { GATEWAY_SERVER_STATUSES, type GatewayServerStatus } from './gateway-resource';

export type GatewayDeviceStatusFilter = 'all' | GatewayServerStatus;

export interface GatewayDeviceSearchCriteria {
  searchKey: string;
  status: GatewayDeviceStatusFilter;
  signalLevels: DeviceSignalLevel[];
}

export interface GatewayDeviceFilterOptions {
  statuses: GatewayServerStatus[];
  signalLevels: DeviceSignalLevel[];
}

/** Used while the server's search fields aren't available. */
export const GATEWAY_DEVICE_STATUS_FALLBACK: readonly GatewayServerStatus[] = GATEWAY_SERVER_STATUSES;
export const GATEWAY_DEVICE_SIGNAL_LEVEL_FALLBACK: readonly DeviceSignalLevel[] = ['good', 'medium', 'poor'];

const GATEWAY_DEVICE_SIGNAL_LEVEL_ORDER: readonly DeviceSignalLevel[] = ['good', 'medium', 'poor', 'none'];

/** Returns undefined when the server doesn't list the field, and an empty set when it doesn't allow the operator. */
function getSearchEnumValueSet(
  definitions: readonly SearchFieldDefinition[],
  name: string,
  operator: string,
): ReadonlySet<unknown> | undefined {
  const meta = getSearchFieldMetaByName(definitions, name);
  if (!meta) return undefined;
  const qualifies = meta.searchable && meta.type === 'enum' && meta.operators.includes(operator);
  return new Set(qualifies ? meta.options : []);
}

/** The options have a fixed order, whatever order the server sends. */
export function getGatewayDeviceFilterOptions(
  definitions?: readonly SearchFieldDefinition[] | null,
): GatewayDeviceFilterOptions {
  const statuses = definitions && getSearchEnumValueSet(definitions, 'status', 'eq');
  const levels = definitions && getSearchEnumValueSet(definitions, 'signal_level', 'in');
  return {
    statuses: GATEWAY_DEVICE_STATUS_FALLBACK.filter((status) => !statuses || statuses.has(status)),
    signalLevels: levels
      ? GATEWAY_DEVICE_SIGNAL_LEVEL_ORDER.filter((level) => levels.has(level))
      : [...GATEWAY_DEVICE_SIGNAL_LEVEL_FALLBACK],
  };
}

/** Removes criteria that are no longer among the options. */
export function normalizeGatewayDeviceSearchCriteria<Criteria extends GatewayDeviceSearchCriteria>(
  criteria: Criteria,
  options: GatewayDeviceFilterOptions,
): Criteria {
  const { status, signalLevels } = criteria;
  return {
    ...criteria,
    status: status === 'all' || options.statuses.includes(status) ? status : 'all',
    signalLevels: signalLevels.filter((level) => options.signalLevels.includes(level)),
  };
}

/** Returns undefined when the criteria match every device. */
export function buildGatewayDeviceSearchFilters(
  criteria: GatewayDeviceSearchCriteria,
): SearchFilters | undefined {
  const { status, signalLevels } = criteria;
  const searchKey = criteria.searchKey.trim();
  const conditions: SearchCondition[] = [];
  if (isSerialNumber(searchKey)) {
    conditions.push({ field: 'sn', operator: 'eq', value: searchKey.toUpperCase() });
  } else if (searchKey) {
    conditions.push({ field: 'name', operator: 'like', value: searchKey });
  }
  if (status !== 'all') conditions.push({ field: 'status', operator: 'eq', value: status });
  if (signalLevels.length) conditions.push({ field: 'signal_level', operator: 'in', value: signalLevels });
  return conditions.length ? { logic: 'and', conditions } : undefined;
}

/** `param` is a route parameter, which is an array when the link contains it several times. */
export function normalizeGatewayDeviceStatusFilter(param: unknown): GatewayDeviceStatusFilter {
  const status: unknown = Array.isArray(param) ? param[0] : param;
  return isGatewayStatus(status) ? status : 'all';
}

export function buildGatewayDeviceStatusQuery(status: GatewayDeviceStatusFilter): string | undefined {
  return status === 'all' ? undefined : `status=${status}`;
}
