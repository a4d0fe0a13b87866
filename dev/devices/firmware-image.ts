import { checksum } from './frames.ts';

/*
 * Firmware files of the simulated devices: a header of 18 bytes ("QELF", 6 bytes for the version, then the size and
 * the checksum of the program, both little-endian), followed by the program, which consists of arbitrary bytes.
 */
const MARK = [...'QELF'].map((letter) => letter.charCodeAt(0));
const VERSION_BYTES = 6;
const HEADER_BYTES = MARK.length + VERSION_BYTES + 8;

/** `version` is like "01.01.00" or "v1.1.0". */
export function buildFirmwareImage(version: string, programBytes: number): number[] {
  const program = Array.from({ length: programBytes }, (_, index) => (index * 31) % 251);
  const numbers = version.replace(/^\D+/, '').split('.').map(Number);
  const header = new DataView(new ArrayBuffer(HEADER_BYTES));
  [...MARK, ...numbers.slice(0, VERSION_BYTES)].forEach((byte, index) => {
    header.setUint8(index, byte);
  });
  header.setUint32(HEADER_BYTES - 8, programBytes, true);
  header.setUint32(HEADER_BYTES - 4, checksum(program), true);
  return [...new Uint8Array(header.buffer), ...program];
}

const isStart = (bytes: readonly number[]) => MARK.every((byte, index) => bytes[index] === byte);

/** Assembles a firmware file from packets. An incomplete file is discarded when the next one starts. */
export class FirmwareReceiver {
  private file: number[] = [];

  /** Returns the new firmware version when the file is complete and valid, otherwise null. */
  add(packet: readonly number[]): string | null {
    if (isStart(packet)) this.file = [];
    this.file.push(...packet);
    const { file } = this;
    if (file.length < HEADER_BYTES || !isStart(file)) return null;
    const header = new DataView(Uint8Array.from(file.slice(0, HEADER_BYTES)).buffer);
    if (file.length < HEADER_BYTES + header.getUint32(HEADER_BYTES - 8, true)) return null;
    this.file = [];
    const isSound = checksum(file.slice(HEADER_BYTES)) === header.getUint32(HEADER_BYTES - 4, true);
    return isSound ? `v${file.slice(MARK.length, MARK.length + 3).join('.')}` : null;
  }
}
