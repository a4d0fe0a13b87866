import { isRecord } from '@/domain/is-record';
import type { PageResponse } from '@/domain/search/page-response';

const normalize = (value: unknown): unknown =>
  typeof value === 'string' ? value.trim().toLowerCase() : value;

const isSame = (a: unknown, b: unknown): boolean => normalize(a) === normalize(b);

function contains(member: unknown, value: unknown): boolean {
  if (typeof member !== 'string' || typeof value !== 'string') return false;
  return member.trim().toLowerCase().includes(value.trim().toLowerCase());
}

type Test = (member: unknown, value: unknown) => boolean;

/** All other operators test for equality. */
const TESTS = new Map<unknown, Test>([
  ['in', (member, value) => Array.isArray(value) && value.some((item) => isSame(member, item))],
  ['like', contains],
  ['contains', contains],
]);

/** Accepts any search body and ignores invalid conditions. */
export function filterSearchItems<Item extends object>(items: readonly Item[], body: unknown): Item[] {
  const { conditions, logic = 'and' } = isRecord(body) ? body : {};
  const effective = (Array.isArray(conditions) ? conditions : []).filter(
    (condition) => isRecord(condition) && condition.field,
  );
  if (effective.length === 0) return [...items];
  return items.filter((item) => {
    const isMet = ({ field, operator, value }: Record<string, unknown>) =>
      (TESTS.get(operator) ?? isSame)(
        Object.hasOwn(item, String(field)) ? item[field as keyof Item] : undefined,
        value,
      );
    return logic === 'or' ? effective.some(isMet) : effective.every(isMet);
  });
}

function readCount(value: unknown, fallback: number): number {
  const count = typeof value === 'string' || typeof value === 'number' ? Number(value) : Number.NaN;
  return Number.isFinite(count) && count > 0 ? Math.floor(count) : fallback;
}

export function createPage<Item>(items: readonly Item[], pagination: unknown): PageResponse<Item> {
  const asked = isRecord(pagination) ? pagination : {};
  const page = readCount(asked.page, 1);
  const limit = readCount(asked.limit, 20);
  const start = (page - 1) * limit;
  return { data: items.slice(start, start + limit), pagination: { page, limit, total: items.length } };
}
