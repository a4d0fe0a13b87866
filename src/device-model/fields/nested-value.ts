import { isObject } from '@/domain/is-object';

type Members = Record<string, unknown>;

/** Whether there is no value; 0, false and empty texts are values. */
export function isEmpty(value: unknown): value is null | undefined {
  return value === undefined || value === null;
}

/** The value at a dotted path ("power_status.battery"), if the path leads anywhere. */
export function getNestedValue(object: unknown, path: string): unknown {
  let value = object;
  for (const name of path.split('.')) {
    if (isEmpty(value)) return undefined;
    value = (value as Members)[name];
  }
  return value;
}

/** Sets the value at a dotted path and makes the records on the way that are missing. */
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
