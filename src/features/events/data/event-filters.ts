import type { EventPriority } from '@/domain/events/event-resource';
import { formatLocalDate } from '@/domain/format/local-date';

export type EventSource = 'device' | 'gateway';

export interface MobileEventFilters {
  priority: 'all' | EventPriority;
  source: 'all' | EventSource;
  status: 'all' | 'unread' | 'read';
  timeRange: 'all' | 'last7Days' | 'last30Days' | 'custom';
  /** Only the local dates of a custom range are used, not the times. */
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

export const hasActiveEventListQuery = (
  searchKey: string,
  { priority, source, status, timeRange }: MobileEventFilters,
): boolean =>
  searchKey.trim() !== '' || [priority, source, status, timeRange].some((value) => value !== 'all');

/** The returned texts can be compared to find the earlier date. */
export const formatEventLocalDate = (date?: Date | null): string =>
  date ? formatLocalDate(date, 'YYYY-MM-DD') : '';

export const isValidCustomEventDateRange = (start?: Date | null, end?: Date | null): boolean =>
  !!start && !!end && formatEventLocalDate(start) <= formatEventLocalDate(end);
