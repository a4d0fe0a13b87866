import { bytesToHex } from '@/domain/format/bytes-to-hex';
import { isValidIPv4Address } from '@/domain/validation/is-valid-ipv4-address';

// Devices send addresses as lowercase hexadecimal strings in network byte order, and may send an empty string without
// a connection. Invalid addresses become an empty string, so that one of them doesn't make a whole read fail.

const GROUP = /^[0-9a-f]{1,4}$/;

export function hexToIpv4(hex: string): string {
  if (!/^[0-9a-f]{8}$/i.test(hex)) return '';
  return (hex.match(/../g) ?? []).map((byte) => Number.parseInt(byte, 16)).join('.');
}

export function ipv4ToHex(text: string): string {
  if (!isValidIPv4Address(text)) return '';
  return bytesToHex(text.split('.').map(Number));
}

export function hexToIpv6(hex: string): string {
  if (!/^[0-9a-f]{32}$/i.test(hex)) return '';
  const groups = (hex.match(/.{4}/g) ?? []).map((group) => Number.parseInt(group, 16).toString(16));
  const text = groups.join(':');
  // "::" replaces the longest run of zeros, and the first one if several are equally long.
  const [run] = [...text.matchAll(/\b0(?::0)+\b/g)].sort((a, b) => b[0].length - a[0].length);
  if (!run) return text;
  const before = text.slice(0, run.index).replace(/:$/, '');
  const after = text.slice(run.index + run[0].length).replace(/^:/, '');
  return `${before}::${after}`;
}

export function ipv6ToHex(text: string): string {
  const parts = text.toLowerCase().split('::');
  const [before = [], after] = parts.map((part) => (part ? part.split(':') : []));
  const groups = [...before];
  if (after) {
    while (groups.length + after.length < 8) groups.push('0');
    groups.push(...after);
  }
  const isAddress = parts.length <= 2 && groups.length === 8 && groups.every((group) => GROUP.test(group));
  return isAddress ? groups.map((group) => group.padStart(4, '0')).join('') : '';
}
