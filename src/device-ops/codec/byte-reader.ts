import type { BitRange } from './read-form';

/** Reads a payload from start to end. Throws instead of reading past the end. */
export class ByteReader {
  private position = 0;
  /** Index of the byte that the current bit fields share. */
  private sharedByte?: number;

  constructor(private readonly bytes: readonly number[]) {}

  get offset(): number {
    return this.position;
  }

  get isAtEnd(): boolean {
    return this.position >= this.bytes.length;
  }

  take(count: number): readonly number[] {
    const taken = this.peek(count);
    this.position += count;
    this.sharedByte = undefined;
    return taken;
  }

  takeByte(): number {
    return this.take(1)[0] as number;
  }

  peek(count: number): readonly number[] {
    const end = this.position + count;
    if (end > this.bytes.length) throw new RangeError('the data ends too early');
    return this.bytes.slice(this.position, end);
  }

  /** Reads bits of a byte that several fields can share. The next whole value starts after that byte. */
  takeBits({ from, to, byte }: BitRange, recordStart: number): number {
    const index = byte === undefined ? (this.sharedByte ?? this.position) : recordStart + byte;
    const value = this.bytes[index];
    if (value === undefined) throw new RangeError('the data ends too early');
    this.sharedByte = index;
    this.position = Math.max(this.position, index + 1);
    return (value >> from) & (2 ** (to - from) - 1);
  }
}
