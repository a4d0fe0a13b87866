import { isSerialNumber } from '@/domain/model/is-serial-number';
import type { SearchFieldDefinition } from '@/domain/search/search-fields';
import type { SearchCondition, SearchFilters } from '@/domain/search/search-request';
import { canSearchEventsBy, getMobileEventFilterOptions } from './event-filter-options';
import { isValidCustomEventDateRange, type MobileEventFilters } from './event-filters';

interface EventListQuery {
  searchKey: string;
  filters: MobileEventFilters;
  searchFields: readonly SearchFieldDefinition[];
  now?: Date;
}

const equal = (field: string, value: unknown): SearchCondition => ({ field, operator: 'eq', value });
const like = (field: string, value: string): SearchCondition => ({ field, operator: 'like', value });

/** Number of days from the first day of the range to today. */
const DAYS_BACK = { last7Days: 6, last30Days: 29 };

function resolveDays(filters: MobileEventFilters, now: Date): { first: Date; last: Date } | undefined {
  const { timeRange, customStartDate: first, customEndDate: last } = filters;
  if (timeRange === 'all') return undefined;
  if (timeRange === 'custom') {
    return first && last && isValidCustomEventDateRange(first, last) ? { first, last } : undefined;
  }
  // Don't subtract hours: days on which daylight saving time starts or ends don't have 24.
  const firstDay = new Date(now);
  firstDay.setDate(now.getDate() - DAYS_BACK[timeRange]);
  return { first: firstDay, last: now };
}

const toSeconds = (milliseconds: number) => Math.floor(milliseconds / 1000);

function buildTimeConditions(filters: MobileEventFilters, now: Date): SearchCondition[] {
  const days = resolveDays(filters, now);
  if (!days) return [];
  const from = new Date(days.first).setHours(0, 0, 0, 0);
  const to = new Date(days.last).setHours(23, 59, 59, 999);
  return [
    { field: 'created_at', operator: 'gte', value: toSeconds(from) },
    { field: 'created_at', operator: 'lte', value: toSeconds(to) },
  ];
}

function buildFilterConditions({
  filters,
  searchFields,
  now = new Date(),
}: EventListQuery): SearchCondition[] {
  const { priority, source, status } = filters;
  const { priorities, sources, supportsTimeRange } = getMobileEventFilterOptions(searchFields);
  return [
    ...(priority !== 'all' && priorities.includes(priority) ? [equal('priority', priority)] : []),
    ...(source !== 'all' && sources.includes(source) ? [equal('event_category', source)] : []),
    ...(status !== 'all' ? [equal('checked', status === 'read')] : []),
    ...(supportsTimeRange ? buildTimeConditions(filters, now) : []),
  ];
}

/** Returns undefined when the query matches every event. */
export function buildMobileEventListFilterConfig(query: EventListQuery): SearchFilters | undefined {
  const conditions = buildFilterConditions(query);
  const key = query.searchKey.trim();
  if (key) {
    // A request has only one `logic` for all conditions, so "or" can't be used together with filters.
    if (conditions.length === 0 && canSearchEventsBy(query.searchFields, 'sn', 'like')) {
      return { logic: 'or', conditions: [like('name', key), like('sn', key.toUpperCase())] };
    }
    conditions.unshift(isSerialNumber(key) ? equal('sn', key.toUpperCase()) : like('name', key));
  }
  return conditions.length ? { logic: 'and', conditions } : undefined;
}
