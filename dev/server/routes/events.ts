import { Refusal } from '../refusal.ts';
import type { Route } from '../routing.ts';
import { cursorPageOf, field, searchRows, searchShape } from '../search.ts';

const FIELDS = [
  field('name', 'text', ['like']),
  field('sn', 'text', ['like', 'eq']),
  field('priority', 'enum', ['eq'], ['critical', 'alarm', 'notice']),
  field('event_category', 'enum', ['eq'], ['device', 'gateway']),
  field('checked', 'bool', ['eq']),
  field('created_at', 'time', ['gte', 'lte']),
];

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
    answer: ({ world, body }) => cursorPageOf(searchRows(world.events, FIELDS, body), body.pagination),
  },
  {
    method: 'GET',
    path: '/events/:id',
    answer: ({ world, params: [id] }) => {
      const event = world.events.find(({ event_id }) => String(event_id) === id);
      if (!event) throw new Refusal(404, 'event.not_found');
      return event;
    },
  },
];
