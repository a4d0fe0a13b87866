import { pathSegment } from './path-segment';

type Id = string | number;

export const EVENT_ENDPOINTS = {
  unreadCounts: '/events/unread-counts',
  search: '/events/search',
  searchFields: '/events/search/fields',
  detail: (eventId: Id) => `/events/${pathSegment(eventId)}`,
  check: (eventId: Id) => `/events/${pathSegment(eventId)}/check`,
  batchCheck: '/events/batch-check',
  batchCheckAll: '/events/batch-check-all',
} as const;
