export class ByteReader {
  private offset = 0;

  constructor(private readonly bytes: readonly number[]) {}

  u8(): number {
    return this.take(1)[0] ?? 0;
  }

  u32(): number {
    return this.take(4).reduceRight((value, byte) => value * 256 + byte, 0);
  }

  take(count: number): number[] {
    const end = this.offset + count;
    if (end > this.bytes.length)
      throw new RangeError(`${count} bytes wanted at ${this.offset}, too few left`);
    const taken = this.bytes.slice(this.offset, end);
    this.offset = end;
    return taken;
  }

  text(count: number): string {
    return String.fromCharCode(...this.take(count));
  }

  rest(): number[] {
    return this.take(this.bytes.length - this.offset);
  }
}
