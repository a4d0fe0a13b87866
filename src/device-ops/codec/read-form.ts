import type { ResourceNode, StepArgument } from '../resources/resource-table';
import type { CodecContext } from './codec-context';

export interface BitRange {
  from: number;
  /** Exclusive. */
  to: number;
  /** Index in the record. Default: the current byte. */
  byte?: number;
}

const BIT_RANGE = /^(\d+)~(\d+)(?:@(\d+)~\d+)?$/;

const NUMBER_WIDTHS: Partial<Record<ResourceNode['valueType'], number>> = {
  uint8: 1,
  uint16: 2,
  int16: 2,
  uint32: 4,
};

export function parseBitRange(form: StepArgument | undefined): BitRange | undefined {
  const [, from, to, byte] = (typeof form === 'string' && BIT_RANGE.exec(form)) || [];
  if (from === undefined) return undefined;
  return { from: Number(from), to: Number(to), byte: byte === undefined ? undefined : Number(byte) };
}

/** Returns the byte count of a "read" step, which defaults to the width of the node's value type. */
export function resolveByteCount(
  node: ResourceNode,
  form: StepArgument | undefined,
  context: CodecContext,
): number {
  const count = context.resolve(form ?? NUMBER_WIDTHS[node.valueType]);
  if (typeof count !== 'number') throw new Error('its byte count is not known');
  return count;
}
