import type { ResourceNode, Step, StepArgument } from '../resources/resource-table';
import { ByteReader } from './byte-reader';
import type { CodecContext } from './codec-context';
import { decodeField } from './field-value';
import { IpsoCodecError } from './ipso-codec-error';
import type { IPSOResponse } from './ipso-message';
import { parseBitRange, resolveByteCount } from './read-form';
import { type RecordPath, setValueAt, valueAt } from './record-path';

interface Decoding {
  reader: ByteReader;
  result: IPSOResponse;
  context: CodecContext;
}

/** Position of a node: its path in the result, and the payload offset at which its record starts. */
interface Place {
  path: RecordPath;
  recordStart: number;
  /** The selector that was read before the node, for records that contain it as a field. */
  selected?: Record<string, number>;
}

interface StepRun extends Decoding, Place {
  node: ResourceNode;
  value: unknown;
}

type Perform = (run: StepRun, ...args: readonly StepArgument[]) => void;

function readValue({ node, reader, context, recordStart }: StepRun, form?: StepArgument, peeks = false) {
  const bits = parseBitRange(form);
  if (bits) return reader.takeBits(bits, recordStart);
  const count = resolveByteCount(node, form, context);
  return decodeField(node, peeks ? reader.peek(count) : reader.take(count));
}

/** Keeps an existing record or list, because several objects of a reply can contribute to it. */
function allocInResult({ result, node, path }: StepRun, at?: StepArgument, kind?: StepArgument) {
  const place = typeof at === 'string' ? at.split('.') : path;
  const isList = kind === 'array' || (at === undefined && node.valueType === 'array');
  if (valueAt(result, place) === undefined) setValueAt(result, place, isList ? [] : {});
}

const steps: Record<Step['fn'], Perform> = {
  read(run, form, mode) {
    run.value = readValue(run, form, mode === 'raw');
  },
  set(run, target, key, given) {
    const value = given === undefined ? run.value : run.context.resolve(given);
    if (target === 'result') setValueAt(run.result, run.path, value);
    else run.context.set(String(key), value);
  },
  alloc(run, target, key, kind) {
    if (target === 'result') allocInResult(run, key, kind);
    else run.context.set(String(key), { ...run.selected });
  },
  push(run, _target, path, item) {
    const list = valueAt(run.result, String(path).split('.')) as unknown[];
    list.push(run.context.resolve(item));
  },
  del(run, _target, key) {
    run.context.delete(String(key));
  },
  reflect(run) {
    run.value = run.context.findAcknowledged(run.reader.takeByte())?.id;
  },
};

function runSteps(list: readonly Step[] | undefined, run: StepRun): void {
  for (const { fn, args = [] } of list ?? []) steps[fn](run, ...args);
}

/** Reads a selector and the entry that it selects. */
function decodeSelected(node: ResourceNode, { path }: Place, decoding: Decoding): void {
  const { reader, result } = decoding;
  const selectorAt = reader.offset;
  const selector = reader.takeByte();
  const keptAs = node.detachedCmdDest?.subProperty;
  const selected = keptAs === undefined ? undefined : { [keptAs]: selector };
  if (node.valueType === 'array') {
    // All items of a list have the same type. The selector is the first byte of the item.
    const [item] = node.detachedSubObjs ?? [];
    if (item) decodeNode(item, { path: [...path, item.id], recordStart: selectorAt, selected }, decoding);
    return;
  }
  if (keptAs !== undefined) setValueAt(result, [...path, keptAs], selector);
  const entry = node.detachedSubObjs?.find(({ cmd }) => cmd === selector);
  if (!entry) throw new RangeError(`no entry ${selector} is known`);
  decodeNode(entry, { path: [...path, entry.id], recordStart: reader.offset }, decoding);
}

/** A list at the end of the payload may have fewer items than `[aLen]`. */
function decodeItems(node: ResourceNode, { path }: Place, decoding: Decoding): void {
  const { reader, context } = decoding;
  const [item] = node.subObjs ?? [];
  for (let index = 0; item && index < Number(context.get('[aLen]')) && !reader.isAtEnd; index += 1) {
    decodeNode(item, { path: [...path, index], recordStart: reader.offset }, decoding);
  }
}

function decodeFields(node: ResourceNode, { path, recordStart }: Place, decoding: Decoding): void {
  for (const field of node.subObjs ?? []) {
    decodeNode(field, { path: [...path, field.id], recordStart }, decoding);
  }
}

function decodeNode(node: ResourceNode, place: Place, decoding: Decoding): void {
  const run: StepRun = { ...decoding, ...place, node, value: undefined };
  try {
    runSteps(node.processors, run);
    if (node.detachedSubObjs) decodeSelected(node, place, decoding);
    else if (node.valueType === 'array') decodeItems(node, place, decoding);
    else decodeFields(node, place, decoding);
    runSteps(node.afterProcessors, run);
  } catch (error) {
    throw IpsoCodecError.from('decode', error, `${place.path.join('.')}: `);
  }
}

export function decodePayload(bytes: readonly number[], context: CodecContext): IPSOResponse {
  const reader = new ByteReader(bytes);
  const result: IPSOResponse = {};
  while (!reader.isAtEnd) {
    const code = reader.takeByte();
    const object = context.find('uplink', code);
    if (!object) throw new IpsoCodecError('decode', `no object with command code ${code} is known`);
    decodeNode(object, { path: [object.id], recordStart: reader.offset }, { reader, result, context });
  }
  return result;
}
