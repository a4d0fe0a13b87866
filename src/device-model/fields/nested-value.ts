import { isObject } from '@/domain/is-object';

type Members = Record<string, unknown>;

/** Returns false for 0, false and empty strings. */
export function isEmpty(value: unknown): value is null | undefined {
  return value === undefined || value === null;
}

/** Returns undefined when the path, e.g. "power_status.battery", doesn't exist. */
export function getNestedValue(object: unknown, path: string): unknown {
  let value = object;
  for (const name of path.split('.')) {
    if (isEmpty(value)) return undefined;
    value = (value as Members)[name];
  }
  return value;
}

/** Creates the missing objects along the path. */
export function setNestedValue(object: object, path: string, value: unknown): void {
  const names = path.split('.');
  const last = names.pop() as string;
  let record = object as Members;
  for (const name of names) {
    const next = isObject(record[name]) ? record[name] : {};
    record[name] = next;
    record = next;
  }
  record[last] = value;
}
