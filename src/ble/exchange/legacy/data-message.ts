import { ByteReader } from './byte-reader';
import { isByteList, LEGACY_VERSION, Message } from './message';
import { DataMessageType, type DataMessageTypeKey, keyOfCode } from './message-types';

const HEADER_BYTES = 6;

export interface DataMessageRecord {
  version?: number;
  type: DataMessageTypeKey;
  size?: number;
  data: number[];
}

interface DataPayload {
  data: number[];
  /** Local time at which a disconnect message was decoded. */
  time?: string;
  /** Text of a disconnect message, which names the cause. */
  model?: string;
}

export type DecodedData =
  | (Required<DataMessageRecord> & { payload: DataPayload; status: 'success'; response: number[] })
  | { status: 'invalid'; response: number[] };

function localTime(date: Date): string {
  const two = (value: number) => String(value).padStart(2, '0');
  const day = [date.getFullYear(), two(date.getMonth() + 1), two(date.getDate())].join('-');
  return `${day} ${[date.getHours(), date.getMinutes(), date.getSeconds()].map(two).join(':')}`;
}

function disconnectPayload(data: number[], size: number): DataPayload {
  // A frame of the current protocol can look like a disconnect message. Its size field is then too large, and its
  // content, which may be secret, must not be used as the model.
  const model = size <= data.length ? new ByteReader(data).text(size) : undefined;
  return { data, time: localTime(new Date()), model };
}

export class DataMessage extends Message {
  verify(input: unknown): boolean {
    if (isByteList(input)) {
      const [version, type = -1] = input;
      return (
        input.length > HEADER_BYTES &&
        version === LEGACY_VERSION &&
        keyOfCode(DataMessageType, type) !== undefined
      );
    }
    if (typeof input !== 'object' || input === null) return false;
    const { type, data } = input as Partial<DataMessageRecord>;
    return (
      typeof type === 'string' &&
      Object.hasOwn(DataMessageType, type) &&
      Array.isArray(data) &&
      data.length > 0
    );
  }

  decode(response: number[]): DecodedData {
    try {
      const reader = this.reader(response);
      const version = reader.u8();
      const type = keyOfCode(DataMessageType, reader.u8());
      const size = reader.u32();
      const data = reader.rest();
      if (!type) return { status: 'invalid', response };
      const payload = type === 'disconnect' ? disconnectPayload(data, size) : { data };
      return { version, type, size, data, payload, status: 'success', response };
    } catch {
      return { status: 'invalid', response };
    }
  }

  encode(record: DataMessageRecord): number[] {
    this.assertValid(!Array.isArray(record) && this.verify(record));
    const { version = this.version, type, data, size = data.length } = record;
    return this.writer(HEADER_BYTES + data.length)
      .u8(version)
      .u8(DataMessageType[type])
      .u32(size)
      .bytes(data)
      .toData();
  }
}
