import { getNextCursorPageParam, getNextPageNumber } from './page-response';
import { getSearchEnumOptions, getSearchFieldMetaByName, type SearchFieldDefinition } from './search-fields';
import { buildCursorSearchRequest, buildSearchRequest, type SearchFilters } from './search-request';

const page = { page: 1, limit: 20 };
const conditions = [{ field: 'name', operator: 'like', value: 'x' }];

it('omits empty criteria from the request', () => {
  const empty: SearchFilters = { logic: 'and', conditions: [] };
  expect(buildSearchRequest({ ...page, filters: empty, sorters: [] })).toStrictEqual({ pagination: page });
});

it('serializes the properties of a search request in a fixed order', () => {
  const sorters = [{ field: 'created_at', order: 'desc' as const }];
  const body = buildCursorSearchRequest({ cursor: '', limit: 20, filters: { conditions }, sorters });
  expect(JSON.stringify(body)).toBe(
    JSON.stringify({ pagination: { cursor: '', limit: 20 }, logic: 'or', conditions, sort: sorters }),
  );
});

it('returns the next page number or cursor, and undefined on the last page', () => {
  expect(getNextPageNumber({ page: 2, limit: 20, total: 40 })).toBeUndefined();
  expect(getNextPageNumber({ page: 2, limit: 20, total: 41 })).toBe(3);
  expect(getNextCursorPageParam({ has_more: false, cursor: '' }, '')).toBeUndefined();
  expect(getNextCursorPageParam({ has_more: true, cursor: 'b' }, 'a')).toBe('b');
});

it.each([
  { has_more: true, cursor: '  ' },
  { has_more: true },
  { has_more: true, cursor: 'a' },
  { has_more: undefined as unknown as boolean, cursor: 'b' },
  undefined,
])('throws on the pagination %j of a cursor search', (pagination) => {
  expect(() => getNextCursorPageParam(pagination, 'a')).toThrow('Invalid cursor pagination response');
});

it('converts search field definitions', () => {
  const field = (field_name: string, field_type: string, allowed_ops: string[]): SearchFieldDefinition => ({
    field_name,
    field_type,
    allowed_ops,
    is_searchable: true,
    is_sortable: false,
  });
  const definitions = [
    { ...field('priority', 'enum', ['eq', 'in']), enum_values: [1, 2] },
    field('created_at', 'datetime', ['gte']),
    field('constructor', 'geo', ['eq']),
  ];
  expect(getSearchFieldMetaByName(definitions, 'priority')).toEqual({
    field: 'priority',
    type: 'enum',
    multiple: true,
    options: [1, 2],
    operators: ['eq', 'in'],
    searchable: true,
    sortable: false,
  });
  expect(getSearchFieldMetaByName(definitions, 'created_at')).toMatchObject({
    type: 'date',
    multiple: false,
  });
  expect(getSearchFieldMetaByName(definitions, 'constructor')?.type).toBe('text');
  expect(getSearchFieldMetaByName(definitions, 'name')).toBeUndefined();
  expect(getSearchEnumOptions(definitions, 'priority')).toEqual([
    { label: '1', value: 1 },
    { label: '2', value: 2 },
  ]);
  expect(getSearchEnumOptions(definitions, 'created_at')).toEqual([]);
});
