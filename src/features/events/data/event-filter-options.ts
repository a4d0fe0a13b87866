import type { EventPriority } from '@/domain/events/event-resource';
import { getSearchFieldMetaByName, type SearchFieldDefinition } from '@/domain/search/search-fields';
import type { EventSource } from './event-filters';

/** What the server lets the event list be narrowed to. */
export interface MobileEventFilterOptions {
  priorities: EventPriority[];
  sources: EventSource[];
  supportsTimeRange: boolean;
}

type SearchFields = readonly SearchFieldDefinition[];

const PRIORITIES: readonly EventPriority[] = ['critical', 'alarm', 'notice'];
const SOURCES: readonly EventSource[] = ['device', 'gateway'];

export function canSearchEventsBy(fields: SearchFields, name: string, ...operators: string[]): boolean {
  const field = getSearchFieldMetaByName(fields, name);
  return !!field?.searchable && operators.every((operator) => field.operators.includes(operator));
}

/** The values that both the server and this app know, in the server's order. */
function getOfferedValues<Value extends string>(
  fields: SearchFields,
  name: string,
  known: readonly Value[],
): Value[] {
  if (!canSearchEventsBy(fields, name, 'eq')) return [];
  const offered: readonly unknown[] = getSearchFieldMetaByName(fields, name)?.options ?? [];
  return offered.filter((value): value is Value => known.includes(value as Value));
}

export const getMobileEventFilterOptions = (searchFields: SearchFields): MobileEventFilterOptions => ({
  priorities: getOfferedValues(searchFields, 'priority', PRIORITIES),
  sources: getOfferedValues(searchFields, 'event_category', SOURCES),
  supportsTimeRange: canSearchEventsBy(searchFields, 'created_at', 'gte', 'lte'),
});
