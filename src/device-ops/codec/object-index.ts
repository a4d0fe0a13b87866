import type { Direction, ResourceObject, ResourceTable } from '../resources/resource-table';

type Index = ReadonlyMap<string, ResourceObject>;

/** By list of objects: tables of several models share one. */
const indexes = new WeakMap<readonly ResourceObject[], Index>();

/** Codes are numbers and ids are texts, so that an id made of digits names no code. */
const keyOf = (direction: Direction, key: number | string) => `${direction} ${typeof key} ${key}`;

function createIndex(objects: readonly ResourceObject[]): Index {
  return new Map(
    objects.flatMap((object) => [
      [keyOf(object.direction, object.cmd), object],
      [keyOf(object.direction, object.id), object],
    ]),
  );
}

/** The object of a table that travels in that direction under a command code or an id. */
export function findObject({ obj }: ResourceTable, direction: Direction, key: number | string) {
  let index = indexes.get(obj);
  if (!index) {
    index = createIndex(obj);
    indexes.set(obj, index);
  }
  return index.get(keyOf(direction, key));
}
