import type { ResourceNode, Step } from '@/device-ops/resources/resource-table';

/** Some bits of a byte that several fields share. Fields with the same `byte` share it. */
interface BitPlace {
  byte: string;
  from: number;
  count: number;
}

/** Where a field's value lies: in whole bytes, in as many as an earlier field counted, or in a few bits. */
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

/** Nothing for a field that takes no bytes of its own, such as the index in front of a channel. */
export function placeOf(node: ResourceNode): FieldPlace | null {
  const read = lastStep(node, ({ fn }) => fn === 'read');
  if (!read) return null;
  const size = read.args?.[0];
  if (typeof size === 'number') return { bytes: size };
  if (typeof size !== 'string') return { bytes: NUMBER_BYTES[node.valueType] ?? 0 };
  return size.startsWith(COUNTED) ? { countedAs: size.slice(COUNTED.length) } : bitPlace(size);
}

/** The name under which a field's number counts what follows it. */
export const countName = (node: ResourceNode) =>
  lastStep(node, ({ fn, args }) => fn === 'set' && args?.[0] === 'context')?.args?.[1];

/** How many items a list has: always the same number, or the one that an earlier field counted. */
export function itemCount(list: ResourceNode, counts: ReadonlyMap<unknown, number>): number {
  const count = lastStep(list, ({ args }) => args?.[1] === '[aLen]')?.args?.[2];
  return typeof count === 'number' ? count : (counts.get(String(count).slice(COUNTED.length)) ?? 0);
}
