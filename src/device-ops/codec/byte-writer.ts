import type { BitRange } from './read-form';

/** Holds the data of one record. */
export class ByteWriter {
  constructor(readonly bytes: number[] = []) {}

  put(bytes: readonly number[]): void {
    this.bytes.push(...bytes);
  }

  /** Writes bits of a byte that several fields can share. `byte` counts from the start of the record. */
  putBits({ from, to, byte = this.bytes.length }: BitRange, value: number): void {
    const limit = 2 ** (to - from);
    if (!Number.isInteger(value) || value < 0 || value >= limit) {
      throw new RangeError(`the number does not fit into ${to - from} bits`);
    }
    while (this.bytes.length <= byte) this.bytes.push(0);
    this.bytes[byte] = (this.bytes[byte] ?? 0) | (value << from);
  }
}
