import type { BitRange } from './read-form';

/** Walks through a payload; fails rather than read past its end. */
export class ByteReader {
  private position = 0;
  /** The byte that bit fields are sharing just now. */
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

  /** What comes next, left in its place. */
  peek(count: number): readonly number[] {
    const end = this.position + count;
    if (end > this.bytes.length) throw new RangeError('the data ends too early');
    return this.bytes.slice(this.position, end);
  }

  /** Bits of a byte that fields share: the next whole value begins behind it. */
  takeBits({ from, to, byte }: BitRange, recordStart: number): number {
    const index = byte === undefined ? (this.sharedByte ?? this.position) : recordStart + byte;
    const value = this.bytes[index];
    if (value === undefined) throw new RangeError('the data ends too early');
    this.sharedByte = index;
    this.position = Math.max(this.position, index + 1);
    return (value >> from) & (2 ** (to - from) - 1);
  }
}
