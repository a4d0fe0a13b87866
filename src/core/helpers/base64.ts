import { sleep } from '../timing/sleep';

const digits = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/';
const INVALID = 0x80;

const digitValues = new Uint8Array(256).fill(INVALID);
for (let value = 0; value < digits.length; value++) digitValues[digits.charCodeAt(value)] = value;

/** Must be a multiple of 4. A slow phone decodes this many digits within a few milliseconds. */
const SLICE_DIGITS = 65_536;

const countDigits = (text: string) => text.length - (text.endsWith('==') ? 2 : Number(text.endsWith('=')));

function createBytes(digitCount: number): number[] {
  if (digitCount % 4 === 1) throw new Error('Invalid Base64 text');
  return new Array<number>(Math.floor((digitCount * 3) / 4));
}

/** Decodes the digits from `start`, a multiple of 4, to `end` into their position in `bytes`. */
function decodeDigits(text: string, start: number, end: number, bytes: number[]): void {
  let position = (start / 4) * 3;
  let bits = 0;
  let seen = 0;
  for (let i = start; i < end; i++) {
    const value = digitValues[text.charCodeAt(i)] ?? INVALID;
    seen |= value;
    bits = (bits << 6) | value;
    // Four digits make three bytes: the first of each four completes no byte.
    if (i % 4 > 0) bytes[position++] = (bits >> (6 - 2 * (i % 4))) & 0xff;
  }
  if (seen & INVALID) throw new Error('Invalid Base64 text');
}

export function base64ToBytes(text: string): number[] {
  const digitCount = countDigits(text);
  const bytes = createBytes(digitCount);
  decodeDigits(text, 0, digitCount, bytes);
  return bytes;
}

/** For large files. Yields between slices, so that the UI stays responsive. */
export async function base64ToBytesInSlices(text: string): Promise<number[]> {
  const digitCount = countDigits(text);
  const bytes = createBytes(digitCount);
  for (let start = 0; start < digitCount; start += SLICE_DIGITS) {
    await sleep(0);
    decodeDigits(text, start, Math.min(start + SLICE_DIGITS, digitCount), bytes);
  }
  return bytes;
}

/** The two digits for each 12-bit value. Appending pairs halves the number of string concatenations. */
const digitPairs = Array.from(
  { length: 4096 },
  (_, bits) => digits.charAt(bits >> 6) + digits.charAt(bits & 0x3f),
);

export function bytesToBase64(bytes: readonly number[]): string {
  const byteAt = (index: number) => (bytes[index] ?? 0) & 0xff;
  let text = '';
  for (let i = 0; i < bytes.length; i += 3) {
    const bits = (byteAt(i) << 16) | (byteAt(i + 1) << 8) | byteAt(i + 2);
    text += `${digitPairs[bits >> 12]}${digitPairs[bits & 0xfff]}`;
  }
  const padding = (3 - (bytes.length % 3)) % 3;
  return text.slice(0, text.length - padding) + '='.repeat(padding);
}
