import { bytesToHex } from '@/domain/format/bytes-to-hex';
import type { Attributes, ResourceNode } from '../resources/resource-table';
import {
  bytesToNumber,
  bytesToText,
  bytesToVersion,
  fromRawNumber,
  numberToBytes,
  textToBytes,
  toRawNumber,
} from './byte-form';

type Format = NonNullable<Attributes['format']>;

function hexToBytes(digits: string, byteCount: number): number[] {
  if (digits.length !== 2 * byteCount || /[^\da-f]/i.test(digits)) {
    throw new RangeError(`the value is not ${2 * byteCount} hexadecimal digits`);
  }
  return (digits.match(/../g) ?? []).map((pair) => Number.parseInt(pair, 16));
}

const readers: Record<Format, (bytes: readonly number[]) => string> = {
  ascii: bytesToText,
  hex: bytesToHex,
  short_version: bytesToVersion,
  full_version: bytesToVersion,
};

/** Versions are read-only. */
const writers: Partial<Record<Format, (text: string, byteCount: number) => number[]>> = {
  ascii: textToBytes,
  hex: hexToBytes,
};

const inWireOrder = (node: ResourceNode, bytes: readonly number[]) =>
  node.endianness ? [...bytes].reverse() : [...bytes];

export function decodeField(node: ResourceNode, bytes: readonly number[]): string | number {
  const { format = 'hex', coefficient, fractionDigits } = node.attributes ?? {};
  if (node.valueType === 'bin') return readers[format](inWireOrder(node, bytes));
  return fromRawNumber(bytesToNumber(bytes, node.valueType === 'int16'), coefficient, fractionDigits);
}

/** Converts a number to the device's unit. Returns a text unchanged. */
export function toRawValue(node: ResourceNode, value: unknown): string | number {
  if (node.valueType === 'bin') {
    if (typeof value !== 'string') throw new TypeError('a text is needed');
    return value;
  }
  if (typeof value !== 'number') throw new TypeError('a number is needed');
  return toRawNumber(value, node.attributes?.coefficient);
}

export function encodeField(node: ResourceNode, raw: string | number, byteCount: number): number[] {
  if (typeof raw === 'number') return numberToBytes(raw, byteCount, node.valueType === 'int16');
  const write = writers[node.attributes?.format ?? 'hex'];
  if (!write) throw new TypeError('the field cannot be written');
  return inWireOrder(node, write(raw, byteCount));
}
