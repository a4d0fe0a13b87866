/*
 * Frame codec of the simulated devices. Shares no code with the app's codec: a bug in shared code would affect both
 * sides and stay hidden.
 */

const HEADER_BYTES = 8;
const FRAME_VERSION = 1;

export function checksum(payload: readonly number[]): number {
  let register = 0xffffffff;
  for (const byte of payload) {
    register ^= byte;
    for (let bit = 0; bit < 8; bit++) {
      register = register & 1 ? (register >>> 1) ^ 0xedb88320 : register >>> 1;
    }
  }
  return ~register >>> 0;
}

interface FrameOptions {
  isLast: boolean;
  wrongChecksum?: boolean;
}

export function writeFrame(payload: readonly number[], { isLast, wrongChecksum }: FrameOptions): number[] {
  const header = new DataView(new ArrayBuffer(HEADER_BYTES));
  header.setUint8(0, isLast ? 0 : 1);
  header.setUint8(1, FRAME_VERSION);
  header.setUint16(2, payload.length, true);
  header.setUint32(4, wrongChecksum ? ~checksum(payload) >>> 0 : checksum(payload), true);
  return [...new Uint8Array(header.buffer), ...payload];
}

/** Assembles a request from packets of any size. */
export class FrameReader {
  private bytes: number[] = [];

  /** Returns the payload when the frame is complete and valid, otherwise null. */
  add(packet: readonly number[]): number[] | null {
    this.bytes.push(...packet);
    if (this.bytes.length < HEADER_BYTES) return null;
    const header = new DataView(Uint8Array.from(this.bytes.slice(0, HEADER_BYTES)).buffer);
    const end = HEADER_BYTES + header.getUint16(2, true);
    if (this.bytes.length < end) return null;
    const payload = this.bytes.slice(HEADER_BYTES, end);
    this.bytes = [];
    const isSound =
      header.getUint8(0) === 0 &&
      header.getUint8(1) === FRAME_VERSION &&
      header.getUint32(4, true) === checksum(payload);
    return isSound ? payload : null;
  }
}
