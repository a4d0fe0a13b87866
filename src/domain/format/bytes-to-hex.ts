/** Lowercase, two digits per byte. */
export const bytesToHex = (bytes: readonly number[]): string =>
  bytes.map((byte) => (byte & 0xff).toString(16).padStart(2, '0')).join('');
