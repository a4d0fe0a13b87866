import type { ResourceNode, StepArgument } from '../resources/resource-table';
import type { CodecContext } from './codec-context';

/** Bits `from` up to, not including, `to` of one byte: the `byte`th of the record, else the one at hand. */
export interface BitRange {
  from: number;
  to: number;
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

/** How many bytes a `read` step moves: as the step says, else as the value type says. */
export function resolveByteCount(
  node: ResourceNode,
  form: StepArgument | undefined,
  context: CodecContext,
): number {
  const count = context.resolve(form ?? NUMBER_WIDTHS[node.valueType]);
  if (typeof count !== 'number') throw new Error('its byte count is not known');
  return count;
}
