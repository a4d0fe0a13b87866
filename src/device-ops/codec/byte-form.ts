/**
 * The byte form of IPSO payloads.
 *
 * The resource tables (`../resources`) define which objects exist, their fields and the width of each field. This
 * module decides what the tables leave open. If a device behaves differently in one of these points, correct it here.
 * An implementation of the device's side needs only the tables and this comment. Bytes are written in hexadecimal.
 *
 * Payload: consecutive objects, each with its command code (`cmd`) followed by its data. There is no length and no
 * separator, so a payload can't be read beyond an unknown code. Requests consist of "downlink" objects, replies of
 * "uplink" objects.
 *
 * Values
 * - Numbers: little-endian, like the frame around the payload; int16 in two's complement. The raw number times
 *   `coefficient` is the value: -5.5 ℃ is C9 FF. `min` and `max` are checked by the device, not here.
 * - Texts ("ascii"): UTF-8, padded with 00 to the field's byte count. A text may fill its field completely. Reading
 *   stops at the first 00.
 * - "hex": two lowercase digits per byte, in the order of the bytes, or in reverse order with `endianness`.
 * - Versions: one byte per number. "short_version" 01 00 is "v1.0"; "full_version" 01 02 03 00 00 00 is "v1.2.3"
 *   (trailing zeros after the third number are omitted).
 * - Bit fields: bit 0 is the least significant. Several fields can share a byte. Bits without a field are 0.
 *
 * Records
 * - With `subObjs`: all fields in table order, always complete. A record without fields consists of its code alone.
 * - With `detachedSubObjs`: an object contains ONE entry: code, selector (the entry's `cmd`), the entry's data. Several
 *   entries take several objects: `wifi_settings` with an ssid and security mode 2 is C3 01 <32 bytes> C3 A4 02.
 *   Bytes of the device's memory that no entry describes are never sent. An entry that is itself such a record has its
 *   own selector after the first: group_1_enable of the multicast groups is B7 F9 0D 01.
 * - `check_password_reply_new` has the same form: FD 00, or FD 01 and four bytes.
 *
 * Lists
 * - `scanned_wifi`: C2 49 and up to 64 networks of 41 bytes. A shorter list must be at the end of the payload, which
 *   ends with the last network. Anywhere else, the free slots are filled with 00.
 * - `channels_settings`: one channel per object, with its index (1 to 8) as the second selector:
 *   B7 6A <index> <enable> <frequency, 4 bytes> <data_rate_max in bits 4 to 7, data_rate_min in bits 0 to 3>.
 *
 * Exchanges
 * - Acknowledgement: EF, one byte with 1 in bits 0 to 3 and the result in bits 4 to 7 (0 is success, 3 a wrong
 *   password), and the acknowledged code: EF 01 CA accepts a reboot, EF 51 CA refuses it with result 5.
 * - Password check: FB <6 characters>, answered by FB 00 (accepted) or FB 01 (refused).
 * - Full read: EE, answered by FB 00 EF 01 EE and all objects that the device reports. `tsl_version` (DF) and
 *   `product_sn` (DB) come before all objects of the device's own table, because they determine that table.
 * - Query: EF, one byte with the number of codes (1 to 15) in bits 0 to 3 and 0 in bits 4 to 7, then the codes. A code
 *   requests the whole object with all its entries, even when only one field is needed. A repeated code is answered
 *   once. The reply is EF 01 EF and the objects.
 * - Command: its code alone, answered by its acknowledgement.
 * - Write: FC <length> <device password>, then the objects to change, answered by FC 00 and an acknowledgement for
 *   each written code. With a wrong password, nothing is changed and the reply is EF 31 FC.
 */

/** Default for the TSL version until a device reports it, and for the schema version, which devices never report. */
export const DEFAULT_VERSION = 'v1.0';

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

export const toRawNumber = (value: number, coefficient?: number) =>
  coefficient === undefined ? value : Math.round(value / coefficient);

/** Divides by the reciprocal of `coefficient`, a whole number, because 3 × 0.1 is 0.30000000000000004. */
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

/** WiFi names may contain any bytes. Invalid UTF-8 is decoded as replacement characters. */
export function bytesToText(bytes: readonly number[]): string {
  const end = bytes.indexOf(0);
  return new TextDecoder().decode(Uint8Array.from(end < 0 ? bytes : bytes.slice(0, end)));
}

export function bytesToVersion(bytes: readonly number[]): string {
  const numbers = [...bytes];
  while (numbers.length > 3 && numbers.at(-1) === 0) numbers.pop();
  return `v${numbers.join('.')}`;
}

/** Requests and replies can share a code. An acknowledged code refers to the request, so it's looked up first. */
export const ACKNOWLEDGED_LOOKUP_ORDER = ['downlink', 'uplink'] as const;

/** Objects with this code or higher (sequence, order and password checks) must come first in a request. */
const FIRST_CHECKING_CODE = 250;

/** Compares objects for sorting: checks come first, all others keep their order. */
export const byPrecedence = (a: { cmd: number }, b: { cmd: number }) =>
  Number(b.cmd >= FIRST_CHECKING_CODE) - Number(a.cmd >= FIRST_CHECKING_CODE);

export function buildQuery(codes: readonly number[]) {
  if (codes.length === 0) throw new RangeError('a query asks for at least one thing');
  return { query_information: 0, length: codes.length, object_command: codes };
}
