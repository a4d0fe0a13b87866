import type { EventPriority } from '@/domain/events/event-resource';
import { formatLocalDate } from '@/domain/format/local-date';

export type EventSource = 'device' | 'gateway';

/** What the user narrowed the event list to. */
export interface MobileEventFilters {
  priority: 'all' | EventPriority;
  source: 'all' | EventSource;
  status: 'all' | 'unread' | 'read';
  timeRange: 'all' | 'last7Days' | 'last30Days' | 'custom';
  /** Of a custom range only the local days count. */
  customStartDate?: Date | null;
  customEndDate?: Date | null;
}

export const EVENT_LIST_EMPTY_FILTERS: MobileEventFilters = {
  priority: 'all',
  source: 'all',
  status: 'all',
  timeRange: 'all',
};

const copyDate = (date?: Date | null) => date && new Date(date);

export const cloneMobileEventFilters = (filters: MobileEventFilters): MobileEventFilters => ({
  ...filters,
  customStartDate: copyDate(filters.customStartDate),
  customEndDate: copyDate(filters.customEndDate),
});

export const areSameEventFilters = (one: MobileEventFilters, other: MobileEventFilters): boolean =>
  one.priority === other.priority &&
  one.source === other.source &&
  one.status === other.status &&
  one.timeRange === other.timeRange &&
  one.customStartDate?.getTime() === other.customStartDate?.getTime() &&
  one.customEndDate?.getTime() === other.customEndDate?.getTime();

/** Whether a search or a filter may leave events out. */
export const hasActiveEventListQuery = (
  searchKey: string,
  { priority, source, status, timeRange }: MobileEventFilters,
): boolean =>
  searchKey.trim() !== '' || [priority, source, status, timeRange].some((value) => value !== 'all');

/** The local day as "YYYY-MM-DD", which also sorts by time. */
export const formatEventLocalDate = (date?: Date | null): string =>
  date ? formatLocalDate(date, 'YYYY-MM-DD') : '';

export const isValidCustomEventDateRange = (start?: Date | null, end?: Date | null): boolean =>
  !!start && !!end && formatEventLocalDate(start) <= formatEventLocalDate(end);
