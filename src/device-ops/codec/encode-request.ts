import type { TslInfo } from '@/domain/device/tsl-info';
import { isRecord } from '@/domain/is-record';
import type { ResourceNode, ResourceObject } from '../resources/resource-table';
import { buildQuery, byPrecedence, numberToBytes } from './byte-form';
import { ByteWriter } from './byte-writer';
import type { CodecContext } from './codec-context';
import { encodeField, toRawValue } from './field-value';
import { IpsoCodecError } from './ipso-codec-error';
import type { IPSORequest } from './ipso-message';
import { parseBitRange, resolveByteCount } from './read-form';

/** `settings` are the device's current values at the same path. They fill in fields that are missing in `value`. */
interface Input {
  value: unknown;
  settings?: unknown;
  path: string;
}

const memberOf = (value: unknown, id: string) => (isRecord(value) ? value[id] : undefined);

const inputFor = ({ id }: ResourceNode, { value, settings, path }: Input): Input => ({
  value: memberOf(value, id),
  settings: memberOf(settings, id),
  path: `${path}.${id}`,
});

function requireRecord(value: unknown): void {
  if (!isRecord(value)) throw new TypeError('a record is needed');
}

function requireList(value: unknown): unknown[] {
  if (!Array.isArray(value)) throw new TypeError('a list is needed');
  return value;
}

/** The steps describe how to decode a field. For encoding, a "read" step writes the value instead. */
function writeSteps(node: ResourceNode, value: unknown, writer: ByteWriter, context: CodecContext): void {
  for (const { fn, args = [] } of node.processors) {
    const [target, key, given] = args;
    if (fn === 'read' && key !== 'raw') {
      const raw = toRawValue(node, value);
      const bits = parseBitRange(target);
      if (bits) writer.putBits(bits, Number(raw));
      else writer.put(encodeField(node, raw, resolveByteCount(node, target, context)));
    }
    if (fn === 'set' && target === 'context') {
      context.set(String(key), given === undefined ? toRawValue(node, value) : context.resolve(given));
    }
  }
}

function writeList(node: ResourceNode, { value, path }: Input, writer: ByteWriter, context: CodecContext) {
  writeSteps(node, value, writer, context);
  const list = requireList(value);
  if (list.length !== context.get('[aLen]'))
    throw new RangeError('the list is not as long as its count says');
  const [item] = node.subObjs ?? [];
  if (item) for (const member of list) writeNode(item, { value: member, path }, writer, context);
}

function writeRecord(node: ResourceNode, input: Input, writer: ByteWriter, context: CodecContext): void {
  const fields = node.subObjs ?? [];
  if (fields.length > 0) requireRecord(input.value);
  else if (input.value !== 1) throw new TypeError('a command takes the value 1');
  for (const field of fields) writeNode(field, inputFor(field, input), writer, context);
}

function writeNode(node: ResourceNode, input: Input, writer: ByteWriter, context: CodecContext): void {
  const { value, settings, path } = input;
  try {
    if (node.valueType === 'struct') writeRecord(node, input, writer, context);
    else if (node.valueType === 'array') writeList(node, input, writer, context);
    else writeSteps(node, value === undefined ? settings : value, writer, context);
  } catch (error) {
    throw IpsoCodecError.from('encode', error, `${path}: `);
  }
}

/** Encodes each item separately, starting with its selector, which is one of the item's fields. */
function encodeSelectedItems(node: ResourceNode, { value, path }: Input, context: CodecContext): number[][] {
  const [item] = node.detachedSubObjs ?? [];
  const selector = node.detachedCmdDest?.subProperty ?? '';
  return requireList(value).map((member) => {
    const writer = new ByteWriter(numberToBytes(Number(memberOf(member, selector)), 1));
    if (item) writeNode(item, { value: member, path }, writer, context);
    return writer.bytes;
  });
}

/** Returns one byte list, or several when the entries of the value are sent as separate objects. */
function encodeParts(node: ResourceNode, input: Input, context: CodecContext): number[][] {
  if (!node.detachedSubObjs) {
    const writer = new ByteWriter();
    writeNode(node, input, writer, context);
    return [writer.bytes];
  }
  if (node.valueType === 'array') return encodeSelectedItems(node, input, context);
  requireRecord(input.value);
  return node.detachedSubObjs.flatMap((entry) => {
    const entryInput = inputFor(entry, input);
    const { cmd } = entry;
    if (cmd === undefined || entryInput.value === undefined) return [];
    return encodeParts(entry, entryInput, context).map((part) => [cmd, ...part]);
  });
}

function encodeObject(object: ResourceObject, value: unknown, settings: unknown, context: CodecContext) {
  const path = object.id;
  try {
    const parts = encodeParts(object, { value, settings, path }, context);
    if (parts.length === 0) throw new TypeError('nothing in it can be written');
    return parts.flatMap((part) => [object.cmd, ...part]);
  } catch (error) {
    throw IpsoCodecError.from('encode', error, `${path}: `);
  }
}

/** `wanted` contains resource ids or dotted paths to their fields. */
function toQuery(wanted: readonly string[], context: CodecContext) {
  const codes = wanted.map((path) => {
    const object = context.find('uplink', path.split('.')[0] ?? '');
    if (!object) throw new IpsoCodecError('encode', `${path} cannot be asked for`);
    return object.cmd;
  });
  return buildQuery(codes);
}

export function encodeRequest(
  { req, ...request }: IPSORequest,
  settings: TslInfo | undefined,
  context: CodecContext,
): number[] {
  const wanted = req ? { ...request, request_command_queries: toQuery(req, context) } : request;
  return Object.entries(wanted)
    .filter(([, value]) => value !== undefined)
    .map(([id, value]) => {
      const object = context.find('downlink', id);
      if (!object) throw new IpsoCodecError('encode', `${id} cannot be written to this device`);
      return { cmd: object.cmd, object, value };
    })
    .sort(byPrecedence)
    .flatMap(({ object, value }) => encodeObject(object, value, settings?.[object.id], context));
}
