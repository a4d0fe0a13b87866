import type { ResourceNode, Step } from '@/device-ops/resources/resource-table';

/** Some bits of a byte. Fields with the same `byte` share that byte. */
interface BitPlace {
  byte: string;
  from: number;
  count: number;
}

/** The bytes or bits that contain a field's value. `countedAs`: an earlier field contains the number of bytes. */
type FieldPlace = { bytes: number } | { countedAs: string } | BitPlace;

const NUMBER_BYTES: Partial<Record<ResourceNode['valueType'], number>> = {
  uint8: 1,
  uint16: 2,
  int16: 2,
  uint32: 4,
};

const COUNTED = '$context.';

const lastStep = (node: ResourceNode, isWanted: (step: Step) => boolean) =>
  node.processors.filter(isWanted).at(-1);

function bitPlace(text: string): BitPlace {
  const [bits = '', byte = ''] = text.split('@');
  const [from = 0, end = 0] = bits.split('~').map(Number);
  return { byte, from, count: end - from };
}

/** Returns null for a field without bytes of its own, e.g. a channel's index, which precedes the channel. */
export function placeOf(node: ResourceNode): FieldPlace | null {
  const read = lastStep(node, ({ fn }) => fn === 'read');
  if (!read) return null;
  const size = read.args?.[0];
  if (typeof size === 'number') return { bytes: size };
  if (typeof size !== 'string') return { bytes: NUMBER_BYTES[node.valueType] ?? 0 };
  return size.startsWith(COUNTED) ? { countedAs: size.slice(COUNTED.length) } : bitPlace(size);
}

/** Returns the key by which later fields refer to this field's value as their size. */
export const countName = (node: ResourceNode) =>
  lastStep(node, ({ fn, args }) => fn === 'set' && args?.[0] === 'context')?.args?.[1];

/** Returns the fixed length of the list, or the length given by an earlier field. */
export function itemCount(list: ResourceNode, counts: ReadonlyMap<unknown, number>): number {
  const count = lastStep(list, ({ args }) => args?.[1] === '[aLen]')?.args?.[2];
  return typeof count === 'number' ? count : (counts.get(String(count).slice(COUNTED.length)) ?? 0);
}
