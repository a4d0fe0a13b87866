import type { EventPriority } from '@/domain/events/event-resource';
import { getSearchFieldMetaByName, type SearchFieldDefinition } from '@/domain/search/search-fields';
import type { EventSource } from './event-filters';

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

/** Returns the values that both the server and the app support, in the server's order. */
function getSupportedValues<Value extends string>(
  fields: SearchFields,
  name: string,
  known: readonly Value[],
): Value[] {
  if (!canSearchEventsBy(fields, name, 'eq')) return [];
  const options: readonly unknown[] = getSearchFieldMetaByName(fields, name)?.options ?? [];
  return options.filter((value): value is Value => known.includes(value as Value));
}

export const getMobileEventFilterOptions = (searchFields: SearchFields): MobileEventFilterOptions => ({
  priorities: getSupportedValues(searchFields, 'priority', PRIORITIES),
  sources: getSupportedValues(searchFields, 'event_category', SOURCES),
  supportsTimeRange: canSearchEventsBy(searchFields, 'created_at', 'gte', 'lte'),
});
