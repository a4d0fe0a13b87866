import { ByteReader } from './byte-reader';
import { ByteWriter } from './byte-writer';

export const LEGACY_VERSION = 1;

/** 0x123456781A2B3C4D in little-endian order, the start of every legacy request and response. */
export const LEGACY_MARKER: readonly number[] = [0x4d, 0x3c, 0x2b, 0x1a, 0x78, 0x56, 0x34, 0x12];

export abstract class Message {
  readonly version = LEGACY_VERSION;
  readonly magic = LEGACY_MARKER;

  protected writer(size: number): ByteWriter {
    return new ByteWriter(size);
  }

  protected reader(bytes: readonly number[]): ByteReader {
    return new ByteReader(bytes);
  }

  protected assertValid(isValid: boolean): asserts isValid {
    if (!isValid) throw new Error('Invalid message');
  }
}

export function isByteList(input: unknown): input is number[] {
  return Array.isArray(input) && input.every((item) => typeof item === 'number');
}
