/** Parses text such as "C3 A4 02". */
export const fromHex = (text: string): number[] =>
  (text.match(/[\da-f]{2}/gi) ?? []).map((pair) => Number.parseInt(pair, 16));

export const toHex = (bytes: readonly number[]): string =>
  bytes.map((byte) => byte.toString(16).padStart(2, '0').toUpperCase()).join(' ');

/** Returns the text as hexadecimal bytes, padded with zeros. */
export const textField = (text: string, byteCount: number): string => {
  const bytes = [...Buffer.from(text)];
  return toHex([...bytes, ...Array<number>(byteCount - bytes.length).fill(0)]);
};

/** The part number is in digits 13 to 15. Digit 12 is not 0, so that tests notice a wrong offset. */
export const WIFI_SN = '31051234567f0010';
export const LORA_SN = '3106abcdef120020';

/** TSL version and serial number, which a device reports at the start of a full reply. */
export const identity = (serialNumber: string, tslVersion = '01 00') => `DF ${tslVersion} DB ${serialNumber}`;

export const FULL_READ_ACCEPTED = 'FB 00 EF 01 EE';
