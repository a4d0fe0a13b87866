/*
 * Lists, reads and checks off events. An event counts as unread until a check sets its `checked`
 * flag in place. The search pages by a cursor over event ids rather than by page number, so it
 * relies on `world.events` being in descending id order.
 */
import type { EventId } from '../../../src/domain/events/event-resource.ts';
import { listOf, Refusal, text } from '../refusal.ts';
import type { Route } from '../routing.ts';
import { cursorPageOf, field, searchRows, searchShape } from '../search.ts';
import type { World } from '../world.ts';

const FIELDS = [
  field('name', 'text', ['like']),
  field('sn', 'text', ['like', 'eq']),
  field('priority', 'enum', ['eq'], ['critical', 'alarm', 'notice']),
  field('event_category', 'enum', ['eq'], ['device', 'gateway']),
  field('checked', 'bool', ['eq']),
  field('created_at', 'time', ['gte', 'lte']),
];

/**
 * Batch checks take ids as integers; the same id as a string is refused.
 */
const isEventId = (value: unknown) => Number.isInteger(value);

/**
 * Compares as strings, because an id is text when it comes from a path and a number when it comes
 * from a batch: "42" and 42 find the same event.
 */
function findEvent(world: World, id: EventId) {
  const event = world.events.find(({ event_id }) => String(event_id) === String(id));
  if (!event) throw new Refusal(404, 'event.not_found');
  return event;
}

function checkEvent(world: World, id: EventId): object {
  Object.assign(findEvent(world, id), { checked: true, checked_type: 'manual' });
  return {};
}

export const eventRoutes: Route[] = [
  {
    method: 'GET',
    path: '/events/unread-counts',
    answer: ({ world }) => ({ unread_counts: world.events.filter(({ checked }) => !checked).length }),
  },
  { method: 'GET', path: '/events/search/fields', answer: () => ({ data: FIELDS }) },
  {
    method: 'POST',
    path: '/events/search',
    body: searchShape,
    answer: ({ world, body }) =>
      cursorPageOf(
        searchRows(world.events, FIELDS, body),
        ({ event_id }) => Number(event_id),
        body.pagination,
      ),
  },
  { method: 'GET', path: '/events/:id', answer: ({ world, params: [id = ''] }) => findEvent(world, id) },
  {
    method: 'POST',
    path: '/events/:id/check',
    body: { remark: text },
    answer: ({ world, params: [id = ''] }) => checkEvent(world, id),
  },
  {
    method: 'POST',
    path: '/events/batch-check',
    body: { event_ids: (ids) => listOf(isEventId)(ids) && (ids as EventId[]).length <= 100 },
    answer: ({ world, body }) => {
      const ids: EventId[] = body.event_ids;
      // Unknown ids are sorted out first, so `findEvent` can't throw halfway through the batch.
      // With events 5 and 6, the ids 5 and 9 give 5 as a success and 9 as an error.
      const known = ids.filter((id) => world.events.some(({ event_id }) => event_id === id));
      for (const id of known) checkEvent(world, id);
      const errors = ids.filter((id) => !known.includes(id)).map((event_id) => ({ event_id }));
      return { success: known, errors };
    },
  },
];
