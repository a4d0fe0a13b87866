/*
 * Implements searching, sorting and paging for the list routes. `field` declares what a route lets
 * its callers search, `searchRows` checks the conditions against these declarations and then
 * filters, and `pageOf` or `cursorPageOf` cuts out the requested part. Paging comes last, so a
 * total counts all matching rows and not just those on the page.
 */
import type { SearchFieldDefinition } from '../../src/domain/search/search-fields.ts';
import type { SearchCondition, SearchSorter } from '../../src/domain/search/search-request.ts';
import { checkShape, count, invalidRequest, listOf, record, type Shape, text } from './refusal.ts';
import type { Call } from './routing.ts';

export const searchShape: Shape = {
  pagination: record,
  'logic?': (value) => value === 'and' || value === 'or',
  'conditions?': listOf(record),
  'sort?': listOf(record),
};

/**
 * Ignores case. A missing value counts as empty text, as it would otherwise turn into "undefined"
 * and match a search for "fine".
 */
const includes = (row: unknown, value: unknown) =>
  String(row ?? '')
    .toLowerCase()
    .includes(String(value).toLowerCase());

const OPERATORS: Record<string, (row: unknown, value: unknown) => boolean> = {
  // Strict, without conversion: the text "true" doesn't match the boolean true.
  eq: (row, value) => row === value,
  like: includes,
  in: (row, value) => Array.isArray(value) && value.includes(row),
  // Both bounds are inclusive and compare as numbers.
  gte: (row, value) => Number(row) >= Number(value),
  lte: (row, value) => Number(row) <= Number(value),
};

export const field = (
  field_name: string,
  field_type: string,
  allowed_ops: string[],
  enum_values?: SearchFieldDefinition['enum_values'],
): SearchFieldDefinition => ({
  field_name,
  field_type,
  allowed_ops,
  ...(enum_values && { enum_values }),
  is_searchable: true,
  is_sortable: field_type !== 'enum',
});

function checkCondition(fields: SearchFieldDefinition[], condition: SearchCondition): void {
  checkShape('a search condition', condition, { field: text, operator: text, value: () => true });
  const known = fields.find(({ field_name }) => field_name === condition.field);
  if (!known) throw invalidRequest(`no searchable field "${condition.field}"`);
  if (!known.allowed_ops.includes(condition.operator)) {
    throw invalidRequest(`"${condition.field}" can't be searched with "${condition.operator}"`);
  }
  // `flat` lets one check serve a single value and a list: "online" and ["online"] both become
  // ["online"]. One undeclared value in a list is enough to refuse the condition.
  const unknown =
    known.enum_values &&
    [condition.value].flat().find((value) => !known.enum_values?.includes(value as string));
  if (unknown !== undefined) throw invalidRequest(`"${condition.field}" has no value "${unknown}"`);
}

type Row = object;
const read = (row: Row, name: string) => (row as Record<string, unknown>)[name];

/** Returns the matching rows of all pages. */
export function searchRows<T extends Row>(
  rows: T[],
  fields: SearchFieldDefinition[],
  body: Call['body'],
): T[] {
  const conditions: SearchCondition[] = body.conditions ?? [];
  for (const condition of conditions) checkCondition(fields, condition);
  const holds = (row: T) => (condition: SearchCondition) =>
    !!OPERATORS[condition.operator]?.(read(row, condition.field), condition.value);
  // Without conditions every row matches. `every` is true for an empty list but `some` is false,
  // hence the length test for "or".
  const found = rows.filter((row) =>
    body.logic === 'or' && conditions.length ? conditions.some(holds(row)) : conditions.every(holds(row)),
  );
  // Only the first sorter is used.
  const [sorter]: SearchSorter[] = body.sort ?? [];
  if (!sorter) return found;
  const direction = sorter.order === 'desc' ? -1 : 1;
  // Sorts the array that `filter` created, so the caller's rows keep their order.
  return found.sort((a, b) => direction * (Number(read(a, sorter.field)) - Number(read(b, sorter.field))));
}

/**
 * Pages count from 1: with a limit of 10, page 2 takes the rows at index 10 to 19. A page past the
 * end has no data but still the full total.
 */
export function pageOf<T>(rows: T[], pagination: { page: number; limit: number }) {
  checkShape('pagination', pagination, { page: count, limit: count });
  const { page, limit } = pagination;
  return {
    data: rows.slice((page - 1) * limit, page * limit),
    pagination: { page, limit, total: rows.length },
  };
}

export const queryPage = (query: URLSearchParams) => ({
  page: Number(query.get('page')),
  limit: Number(query.get('limit')),
});

/**
 * The cursor is the id of the last row on the previous page, or empty for the first page. Rows must be sorted by
 * descending id, so that rows added or removed in earlier pages don't change the next page.
 */
export function cursorPageOf<T>(
  rows: T[],
  getId: (row: T) => number,
  pagination: { cursor: string; limit: number },
) {
  checkShape('pagination', pagination, { cursor: text, limit: count });
  const { cursor, limit } = pagination;
  // Ids 9, 7, 5 and 3 with a limit of 2 give 9 and 7 with cursor "7", then 5 and 3 with `has_more`
  // false. The cursor is compared and not looked up, so it still works once row 7 is gone.
  const rest = cursor ? rows.filter((row) => getId(row) < Number(cursor)) : rows;
  const data = rest.slice(0, limit);
  const last = data.at(-1);
  const hasMore = rest.length > limit;
  return { data, pagination: { cursor: hasMore && last ? String(getId(last)) : '', has_more: hasMore } };
}
