/**
 * The byte form of IPSO payloads.
 *
 * The resource tables (`../resources`) say which objects exist, which fields they have and how wide these are.
 * This module decides what the tables leave open. If a device turns out to do one of these things differently,
 * this is the place to correct. Whoever writes the device's side needs the tables and this comment, nothing else.
 * Bytes are written in hexadecimal.
 *
 * Payload: objects back to back, each its command code (`cmd`) and then its data. There is no length and no
 * separator: who does not know a code cannot read on. Requests are made of "downlink" objects, replies of
 * "uplink" objects.
 *
 * Values
 * - Numbers: least significant byte first, like the frame around the payload; int16 in two's complement. The raw
 *   number times `coefficient` is the value: -5.5 ℃ is C9 FF. `min` and `max` are not checked here, the device
 *   judges them.
 * - Texts ("ascii"): UTF-8, filled up with 00 to the field's byte count. A text may fill its field to the last
 *   byte. The reader stops at the first 00.
 * - "hex": two digits a byte, lower case, in the order of the bytes; with `endianness` in the reverse order.
 * - Versions: one byte for each number. "short_version" 01 00 is "v1.0"; "full_version" 01 02 03 00 00 00 is
 *   "v1.2.3" (zeros behind the third number are not shown).
 * - Bit fields: bit 0 is the least significant; fields of the same byte share it, bits without a field are 0.
 *
 * Records
 * - With `subObjs`: all fields in table order, always complete. A record without any fields is its code alone.
 * - With `detachedSubObjs`: an object carries ONE entry: code, selector (the entry's `cmd`), the entry's data. Several
 *   entries are several objects: `wifi_settings` with an ssid and security mode 2 is C3 01 <32 bytes> C3 A4 02.
 *   Bytes of the device's own block that no entry describes never travel. An entry that is itself such a record
 *   has its own selector behind the first: group_1_enable of the multicast groups is B7 F9 0D 01.
 * - `check_password_reply_new` works the same way: FD 00, or FD 01 and four bytes.
 *
 * Lists
 * - `scanned_wifi`: C2 49 and up to 64 networks of 41 bytes. A shorter list must be the last thing in the payload,
 *   which ends with its last network; in any other place the free slots are filled with 00.
 * - `channels_settings`: one channel an object, its index (1 to 8) as second selector:
 *   B7 6A <index> <enable> <frequency, 4 bytes> <data_rate_max in bits 4 to 7, data_rate_min in bits 0 to 3>.
 *
 * Exchanges
 * - Acknowledgement: EF, one byte with 1 in bits 0 to 3 and the result in bits 4 to 7 (0 is success, 3 a wrong
 *   password), and the code that is acknowledged: EF 01 CA accepts a reboot, EF 51 CA refuses it with result 5.
 * - Password check: FB <6 characters>, answered by FB 00 (accepted) or FB 01 (refused).
 * - Full read: EE, answered by FB 00 EF 01 EE and then every object the device reports. `tsl_version` (DF) and
 *   `product_sn` (DB) come before all objects of the device's own table, because they decide which table that is.
 * - Query: EF, one byte with the number of codes (1 to 15) in bits 0 to 3 and 0 in bits 4 to 7, then one code for
 *   each thing asked for. A code asks for the whole object, all its entries, even when one field is wanted; a code may
 *   stand there twice and is answered once. The reply is EF 01 EF and the objects.
 * - Command: its code alone, answered by its acknowledgement.
 * - Write: FC <length> <device password>, then the objects to change, answered by FC 00 and an acknowledgement for
 *   each code written. With a wrong password nothing is changed and the answer is EF 31 FC.
 */

/** The TSL version of a device that has not told its own yet, and the schema version, which no device tells. */
export const ASSUMED_VERSION = 'v1.0';

const span = (byteCount: number) => 2 ** (8 * byteCount);

export function numberToBytes(value: number, byteCount: number, signed = false): number[] {
  const lowest = signed ? -span(byteCount) / 2 : 0;
  if (!Number.isInteger(value) || value < lowest || value >= lowest + span(byteCount)) {
    throw new RangeError(`the number does not fit into ${byteCount} bytes`);
  }
  const unsigned = value < 0 ? value + span(byteCount) : value;
  return Array.from({ length: byteCount }, (_, index) => Math.floor(unsigned / span(index)) % 256);
}

export function bytesToNumber(bytes: readonly number[], signed = false): number {
  const unsigned = bytes.reduce((sum, byte, index) => sum + byte * span(index), 0);
  return signed && unsigned >= span(bytes.length) / 2 ? unsigned - span(bytes.length) : unsigned;
}

/** Values between two raw steps go to the nearer one. */
export const toRawNumber = (value: number, coefficient?: number) =>
  coefficient === undefined ? value : Math.round(value / coefficient);

/** Divides by the whole number behind the coefficient: 3 × 0.1 would give 0.30000000000000004. */
export function fromRawNumber(raw: number, coefficient?: number, fractionDigits?: number): number {
  if (coefficient === undefined || raw === 0) return raw;
  const value = raw / Math.round(1 / coefficient);
  return fractionDigits === undefined ? value : Number(value.toFixed(fractionDigits));
}

export function textToBytes(text: string, byteCount: number): number[] {
  const bytes = [...new TextEncoder().encode(text)];
  if (bytes.length > byteCount) {
    throw new RangeError(`the text takes ${bytes.length} bytes, the field has ${byteCount}`);
  }
  return [...bytes, ...Array<number>(byteCount - bytes.length).fill(0)];
}

/** Networks may carry any bytes as their name: what is not UTF-8 becomes replacement characters. */
export function bytesToText(bytes: readonly number[]): string {
  const end = bytes.indexOf(0);
  return new TextDecoder().decode(Uint8Array.from(end < 0 ? bytes : bytes.slice(0, end)));
}

export function bytesToVersion(bytes: readonly number[]): string {
  const numbers = [...bytes];
  while (numbers.length > 3 && numbers.at(-1) === 0) numbers.pop();
  return `v${numbers.join('.')}`;
}

/** An acknowledged code names the request that it answers, not the reply of the same code. */
export const ACKNOWLEDGED_FIRST = ['downlink', 'uplink'] as const;

/** From this code on objects check the request itself (sequence, order, password): they stand in front of it. */
const FIRST_CHECKING_CODE = 250;

/** Otherwise objects keep the order of the request. */
export const byPrecedence = (a: { cmd: number }, b: { cmd: number }) =>
  Number(b.cmd >= FIRST_CHECKING_CODE) - Number(a.cmd >= FIRST_CHECKING_CODE);

export function buildQuery(codes: readonly number[]) {
  if (codes.length === 0) throw new RangeError('a query asks for at least one thing');
  return { query_information: 0, length: codes.length, object_command: codes };
}
