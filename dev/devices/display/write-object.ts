import type { ResourceNode, ResourceObject } from '@/device-ops/resources/resource-table';
import { valueToBytes } from './field-bytes';
import { itemCount, placeOf } from './field-place';

type Data = Record<string, unknown>;

function writeFields(fields: readonly ResourceNode[], data: Data): number[] {
  const bytes: number[] = [];
  let sharedByte = '';
  for (const field of fields) {
    const place = placeOf(field);
    if (place && 'byte' in place) {
      if (place.byte !== sharedByte) bytes.push(0);
      bytes.push((bytes.pop() ?? 0) | (Number(data[field.id] ?? 0) << place.from));
      sharedByte = place.byte;
    } else {
      bytes.push(...writeData(field, data[field.id]));
      sharedByte = '';
    }
  }
  return bytes;
}

/** Always writes all slots of the list. Unused slots contain zeros. */
function writeList(list: ResourceNode, items: Data[]): number[] {
  const [item] = list.subObjs ?? [];
  const slots = Array.from({ length: itemCount(list, new Map()) }, (_, index) => items[index]);
  return slots.flatMap((data) => writeFields(item?.subObjs ?? [], data ?? {}));
}

function writeData(node: ResourceNode, value: unknown): number[] {
  if (node.valueType === 'array') return writeList(node, value as Data[]);
  if (node.subObjs) return writeFields(node.subObjs, value as Data);
  const place = placeOf(node);
  if (!place || 'byte' in place) return [];
  const byteCount = 'bytes' in place ? place.bytes : String(value ?? '').length;
  return valueToBytes(node, value ?? '', byteCount);
}

interface Entry {
  selector: number;
  node: ResourceNode;
  data: unknown;
}

/** Returns the entries that have a value, each with the selector byte that precedes it. */
function entriesOf(node: ResourceNode, value: unknown): Entry[] {
  const entries = node.detachedSubObjs ?? [];
  const index = node.detachedCmdDest?.subProperty;
  if (index) {
    const items = value as Data[];
    return items.flatMap((data) =>
      entries.map((entry) => ({ selector: Number(data[index]), node: entry, data })),
    );
  }
  const record = value as Data;
  return entries.flatMap((entry) => {
    const data = record[entry.id];
    return entry.cmd === undefined || data === undefined ? [] : [{ selector: entry.cmd, node: entry, data }];
  });
}

function writeBehind(head: number[], node: ResourceNode, value: unknown): number[] {
  if (!node.detachedSubObjs) return [...head, ...writeData(node, value)];
  return entriesOf(node, value).flatMap((entry) =>
    writeBehind([...head, entry.selector], entry.node, entry.data),
  );
}

/** Encodes an object of a report. An object that consists of entries is repeated for each entry. */
export const writeObject = (object: ResourceObject, value: unknown) =>
  writeBehind([object.cmd], object, value);
