import type { SearchFieldDefinition } from '@/domain/search/search-fields';
import type { SearchCondition } from '@/domain/search/search-request';
import { EVENT_LIST_EMPTY_FILTERS, type MobileEventFilters } from './event-filters';
import { buildMobileEventListFilterConfig } from './event-list-conditions';

const field = (field_name: string, allowed_ops: string[], enum_values?: string[]): SearchFieldDefinition => ({
  field_name,
  field_type: 'text',
  allowed_ops,
  enum_values,
  is_searchable: true,
  is_sortable: false,
});
const searchFields = [
  field('sn', ['eq', 'like']),
  field('priority', ['eq'], ['notice', 'critical', 'info']),
  field('event_category', ['eq'], ['gateway', 'user']),
  field('created_at', ['gte', 'lte']),
];
const now = new Date(2024, 3, 2, 15, 30);

const build = (searchKey: string, filters: Partial<MobileEventFilters> = {}, fields = searchFields) => {
  const query = {
    searchKey,
    filters: { ...EVENT_LIST_EMPTY_FILTERS, ...filters },
    searchFields: fields,
    now,
  };
  return buildMobileEventListFilterConfig(query);
};
const condition = (name: string, operator: string, value: unknown): SearchCondition => ({
  field: name,
  operator,
  value,
});
const all = (...conditions: SearchCondition[]) => ({ logic: 'and', conditions });
const seconds = (...date: [number, number, number, number?, number?, number?]) =>
  new Date(...date).getTime() / 1000;

const SN = '310524c1a7f10001';
const unread = condition('checked', 'eq', false);

test('searches names and serial numbers, or only one of them together with filters', () => {
  expect(build('  ')).toBeUndefined();
  expect(build(SN)).toEqual({
    logic: 'or',
    conditions: [condition('name', 'like', SN), condition('sn', 'like', SN.toUpperCase())],
  });
  expect(build(SN, { status: 'unread' })).toEqual(all(condition('sn', 'eq', SN.toUpperCase()), unread));
  expect(build(' Hall ', { status: 'unread' })).toEqual(all(condition('name', 'like', 'Hall'), unread));
  expect(build('Hall', {}, [])).toEqual(all(condition('name', 'like', 'Hall')));
});

test('sends only filters that the server supports', () => {
  const filters = {
    priority: 'critical',
    source: 'gateway',
    status: 'read',
    timeRange: 'last30Days',
  } as const;
  const read = condition('checked', 'eq', true);
  expect(build('', filters)).toEqual(
    all(
      condition('priority', 'eq', 'critical'),
      condition('event_category', 'eq', 'gateway'),
      read,
      condition('created_at', 'gte', seconds(2024, 2, 4)),
      condition('created_at', 'lte', seconds(2024, 3, 2, 23, 59, 59)),
    ),
  );
  expect(build('', filters, [])).toEqual(all(read));
  expect(build('', { priority: 'alarm', source: 'device' })).toBeUndefined();
});

test('a custom time range covers whole days, and is ignored when incomplete or reversed', () => {
  const custom = (customStartDate?: Date, customEndDate?: Date) =>
    build('', { timeRange: 'custom', customStartDate, customEndDate });
  const [morning, evening] = [new Date(2024, 1, 29, 8), new Date(2024, 1, 29, 20)];
  expect(custom(evening, morning)).toEqual(
    all(
      condition('created_at', 'gte', seconds(2024, 1, 29)),
      condition('created_at', 'lte', seconds(2024, 1, 29, 23, 59, 59)),
    ),
  );
  expect(custom(now, morning)).toBeUndefined();
  expect(custom(now)).toBeUndefined();
});
