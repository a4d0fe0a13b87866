const utf8 = new TextEncoder();

export const textBytes = (text: string): number[] => [...utf8.encode(text)];

/** Writes consecutive values into a message of fixed size. Bytes that are not written stay 0. */
export class ByteWriter {
  offset = 0;
  readonly buffer: Uint8Array;
  private readonly view: DataView;

  constructor(size: number) {
    this.buffer = new Uint8Array(size);
    this.view = new DataView(this.buffer.buffer);
  }

  u8(value: number): this {
    this.view.setUint8(this.advance(1), value);
    return this;
  }

  u16(value: number): this {
    this.view.setUint16(this.advance(2), value, true);
    return this;
  }

  u32(value: number): this {
    this.view.setUint32(this.advance(4), value, true);
    return this;
  }

  i16(value: number): this {
    this.view.setInt16(this.advance(2), value, true);
    return this;
  }

  i32(value: number): this {
    this.view.setInt32(this.advance(4), value, true);
    return this;
  }

  bytes(values: readonly number[]): this {
    this.buffer.set(values, this.advance(values.length));
    return this;
  }

  /** Truncates the text to `size` bytes, or pads it with zeros. */
  text(text: string, size: number): this {
    const start = this.advance(size);
    this.buffer.set(textBytes(text).slice(0, size), start);
    return this;
  }

  toData(): number[] {
    return [...this.buffer];
  }

  private advance(count: number): number {
    const start = this.offset;
    this.offset += count;
    return start;
  }
}
