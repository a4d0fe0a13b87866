import type { SearchCondition } from '../search/search-request';
import type { EventResource } from './event-resource';

/** Returns undefined when the field can't be compared with the value. */
type Test = (field: unknown, value: unknown) => boolean | undefined;

const isNumber = (value: unknown): value is number => typeof value === 'number';

const onTexts =
  (test: (field: string, value: string) => boolean): Test =>
  (field, value) =>
    typeof field === 'string' && typeof value === 'string'
      ? test(field.toLocaleLowerCase(), value.toLocaleLowerCase())
      : undefined;

const onNumbers =
  (test: (field: number, value: number) => boolean): Test =>
  (field, value) =>
    isNumber(field) && isNumber(value) ? test(field, value) : undefined;

const not =
  (test: Test): Test =>
  (field, value) => {
    const result = test(field, value);
    return result === undefined ? undefined : !result;
  };

const equals: Test = (field, value) => field === value;
const contains = onTexts((field, value) => field.includes(value));
const isEmpty: Test = (field) =>
  field === null || field === '' || (Array.isArray(field) && field.length === 0);
const isAmong: Test = (field, value) => (Array.isArray(value) ? value.includes(field) : undefined);
const isAfter = onNumbers((field, value) => field > value);
const isBefore = onNumbers((field, value) => field < value);
const isBetween: Test = (field, value) => {
  const [low, high, ...more] = Array.isArray(value) ? value : [];
  if (!isNumber(field) || !isNumber(low) || !isNumber(high) || more.length) return undefined;
  return low <= field && field <= high;
};

const TESTS = new Map<string, Test>([
  ['is_null', (field) => field === null],
  ['is_not_null', (field) => field !== null],
  ['eq', equals],
  ['on', equals],
  ['ne', not(equals)],
  ['like', contains],
  ['contains', contains],
  ['not_contains', not(contains)],
  ['starts_with', onTexts((field, value) => field.startsWith(value))],
  ['ends_with', onTexts((field, value) => field.endsWith(value))],
  ['is_empty', isEmpty],
  ['is_not_empty', not(isEmpty)],
  ['gt', isAfter],
  ['after', isAfter],
  ['gte', onNumbers((field, value) => field >= value)],
  ['lt', isBefore],
  ['before', isBefore],
  ['lte', onNumbers((field, value) => field <= value)],
  ['between', isBetween],
  ['in', isAmong],
  ['not_in', not(isAmong)],
]);

const MATCHED_BY_ABSENT_FIELD = new Set(['is_null', 'ne', 'not_contains', 'not_in', 'is_empty']);

/**
 * Evaluates a search condition on a loaded event as the server would. Returns undefined when the app can't do that.
 * A field that is null isn't a missing field.
 */
export function matchesEventSearchCondition(
  event: EventResource,
  condition: SearchCondition,
): boolean | undefined {
  const { field, operator, value } = condition;
  if (!Object.hasOwn(event, field)) return MATCHED_BY_ABSENT_FIELD.has(operator);
  return TESTS.get(operator)?.(event[field as keyof EventResource], value);
}
