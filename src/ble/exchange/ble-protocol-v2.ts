import { getCrc32 } from '@/core/helpers/get-crc32';
import { BleProtocol } from './ble-protocol';
import { isByteList, LEGACY_MARKER } from './legacy/message';

const HEADER_BYTES = 8;
const MAX_PAYLOAD_BYTES = 0xffff;

/** Smallest legacy response: marker, version and status. */
const LEGACY_RESPONSE_BYTES = 10;

export interface DecodedFrame {
  /** 0 on the last frame of a reply. */
  preamble: number;
  protocolVersion: number;
  dataSize: number;
  crc32: number;
  /** The part of the payload that the input contains. */
  data: number[];
}

/** Encodes payloads into frames and decodes the frames of replies. */
export class BleProtocolV2 extends BleProtocol {
  readonly preamble = 0;
  override readonly version = 1;
  readonly chunkSize = 240;

  encodeFrame(payload: readonly number[]): number[] {
    if (payload.length > MAX_PAYLOAD_BYTES) {
      throw new RangeError(`Payload of ${payload.length} bytes does not fit into a frame`);
    }
    const header = new DataView(new ArrayBuffer(HEADER_BYTES));
    header.setUint8(0, this.preamble);
    header.setUint8(1, this.version);
    header.setUint16(2, payload.length, true);
    header.setUint32(4, getCrc32(payload), true);
    return [...new Uint8Array(header.buffer), ...payload];
  }

  /** `bytes` must contain at least a complete header. */
  decodeFrame(bytes: readonly number[]): DecodedFrame {
    const header = new DataView(Uint8Array.from(bytes.slice(0, HEADER_BYTES)).buffer);
    const dataSize = header.getUint16(2, true);
    return {
      preamble: header.getUint8(0),
      protocolVersion: header.getUint8(1),
      dataSize,
      crc32: header.getUint32(4, true),
      data: bytes.slice(HEADER_BYTES, HEADER_BYTES + dataSize),
    };
  }

  encodeDataChunk(frame: readonly number[]): { chunkCount: number; chunks: number[][] } {
    const chunkCount = this.getSendCount(frame.length);
    const chunks = Array.from({ length: chunkCount }, (_, index) =>
      frame.slice(index * this.chunkSize, (index + 1) * this.chunkSize),
    );
    return { chunkCount, chunks };
  }

  getSendCount(length: number): number {
    return Math.ceil(length / this.chunkSize);
  }

  isProtocolV1Response(bytes: unknown): boolean {
    return (
      isByteList(bytes) &&
      bytes.length >= LEGACY_RESPONSE_BYTES &&
      LEGACY_MARKER.every((byte, index) => bytes[index] === byte)
    );
  }
}
