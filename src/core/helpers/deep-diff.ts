import { isDeepEqual } from './is-deep-equal';

type Fields = Record<string, unknown>;

const isPlainRecord = (value: unknown): value is Fields =>
  typeof value === 'object' &&
  value !== null &&
  [Object.prototype, null].includes(Object.getPrototypeOf(value));

/**
 * What a newer record changes of an older one, or null when that is nothing: changed lists come whole,
 * changed records with their changed fields only. Fields named in `skipDiffKeys` always come along, at
 * every depth: a device needs them to understand the rest.
 */
export function deepDiff(
  old: object | null | undefined,
  next: object,
  options: { skipDiffKeys?: readonly string[] } = {},
): Fields | null {
  const oldFields = (old ?? {}) as Fields;
  const changes: [string, unknown][] = [];

  for (const [key, value] of Object.entries(next)) {
    const oldValue = oldFields[key];
    if (options.skipDiffKeys?.includes(key)) {
      changes.push([key, value]);
    } else if (value === undefined) {
      // A field without a value changes nothing.
    } else if (oldValue !== undefined && isPlainRecord(value)) {
      const nested = deepDiff(oldValue as object | null, value, options);
      if (nested) changes.push([key, nested]);
    } else if (!isDeepEqual(oldValue, value)) {
      changes.push([key, value]);
    }
  }
  return changes.length > 0 ? Object.fromEntries(changes) : null;
}
