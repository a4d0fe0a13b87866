import type { Direction, ResourceObject, ResourceTable } from '../resources/resource-table';

type Index = ReadonlyMap<string, ResourceObject>;

/** Keyed by object list, because the tables of several models share the same list. */
const indexes = new WeakMap<readonly ResourceObject[], Index>();

/** Contains the type of `key`, so that an id made of digits doesn't match a command code. */
const keyOf = (direction: Direction, key: number | string) => `${direction} ${typeof key} ${key}`;

function createIndex(objects: readonly ResourceObject[]): Index {
  return new Map(
    objects.flatMap((object) => [
      [keyOf(object.direction, object.cmd), object],
      [keyOf(object.direction, object.id), object],
    ]),
  );
}

/** `key` is a command code or an id. */
export function findObject({ obj }: ResourceTable, direction: Direction, key: number | string) {
  let index = indexes.get(obj);
  if (!index) {
    index = createIndex(obj);
    indexes.set(obj, index);
  }
  return index.get(keyOf(direction, key));
}
