import type { SearchFilters } from '../search/search-request';
import type { EventId, EventResource } from './event-resource';
import { matchesEventSearchCondition } from './event-search-condition';

/** Maximum number of event ids per batch-check request. */
export const EVENT_BATCH_CHECK_LIMIT = 100;

export interface BatchCheckReply {
  /** Ids of the events that were checked. */
  success: EventId[];
  /** One entry per event that couldn't be checked. */
  errors?: unknown[] | null;
}

export interface BatchCheckSummary {
  successIds: EventId[];
  errorCount: number;
}

export function getUnreadEventIds(events: readonly EventResource[]): EventId[] {
  return events.filter((event) => !event.checked).map((event) => event.event_id);
}

export function chunkEventIds<Id extends EventId>(ids: readonly Id[], size: number): Id[][] {
  const count = Math.ceil(ids.length / size);
  return Array.from({ length: count }, (_, index) => ids.slice(index * size, (index + 1) * size));
}

export function summarizeBatchCheckResponses(replies: readonly BatchCheckReply[]): BatchCheckSummary {
  return {
    successIds: replies.flatMap((reply) => reply.success ?? []),
    errorCount: replies.reduce((count, reply) => count + (reply.errors?.length ?? 0), 0),
  };
}

const asChecked = (event: EventResource): EventResource => ({
  ...event,
  checked: true,
  checked_type: 'manual',
});

/** Returns true only if a newly checked event certainly no longer matches the filters. */
export function shouldRemoveCheckedEventFromFilter(
  event: EventResource,
  filters?: SearchFilters | null,
): boolean {
  const conditions = filters?.conditions ?? [];
  const wantsUnread = conditions.some(
    ({ field, operator, value }) => field === 'checked' && operator === 'eq' && value === false,
  );
  if (!wantsUnread) return false;
  if (filters?.logic === 'and') return true;
  const checked = { ...event, checked: true };
  return conditions.every((condition) => matchesEventSearchCondition(checked, condition) === false);
}

/**
 * Updates the cached pages of an event list after events were checked. Pages without checked events stay the same
 * objects, and so does the array when no page changes.
 */
export function reconcileCheckedEventPages<Page extends { data?: EventResource[] | null }>(
  pages: Page[],
  checkedIds: readonly EventId[] | ReadonlySet<EventId>,
  filters?: SearchFilters | null,
): Page[] {
  const ids = new Set(checkedIds);
  const isChecked = (event: EventResource) => ids.has(event.event_id);
  if (!pages.some((page) => page.data?.some(isChecked))) return pages;
  return pages.map((page) => {
    if (!page.data?.some(isChecked)) return page;
    const data = page.data.flatMap((event) => {
      if (!isChecked(event)) return event;
      return shouldRemoveCheckedEventFromFilter(event, filters) ? [] : asChecked(event);
    });
    return { ...page, data };
  });
}
