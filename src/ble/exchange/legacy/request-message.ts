import { isByteList, Message } from './message';
import {
  keyOfCode,
  ReadType,
  type ReadTypeKey,
  RequestAction,
  type RequestActionKey,
  WriteType,
  type WriteTypeKey,
} from './message-types';
import { REQUEST_PAYLOADS, type RequestFields } from './request-payloads';

const HEADER_BYTES = 11;

export interface RequestRecord {
  version?: number;
  magic?: readonly number[];
  action?: RequestActionKey;
  type: ReadTypeKey | WriteTypeKey;
  data?: number[];
  /** Fields from which the type's payload is built, or the payload's bytes for "test". */
  payload?: RequestFields | number[] | null;
}

export interface DecodedRequest {
  version: number;
  magic: number[];
  action: RequestActionKey;
  type: ReadTypeKey | WriteTypeKey | undefined;
}

const isReadType = (type: string): type is ReadTypeKey => Object.hasOwn(ReadType, type);
const isWriteType = (type: string): type is WriteTypeKey => Object.hasOwn(WriteType, type);

function payloadBytes({ type, data, payload }: RequestRecord): number[] {
  if (data?.length) return data;
  if (payload == null) return [];
  return isByteList(payload) ? payload : (REQUEST_PAYLOADS[type]?.(payload) ?? []);
}

export class RequestMessage extends Message {
  verify(input: unknown): boolean {
    if (typeof input !== 'object' || input === null || !('type' in input)) return false;
    return typeof input.type === 'string' && (isReadType(input.type) || isWriteType(input.type));
  }

  encode(record: RequestRecord): number[] {
    this.assertValid(this.verify(record));
    const { type, magic = this.magic, version = this.version } = record;
    const action = record.action ?? (isReadType(type) ? 'read' : 'write');
    const code = isReadType(type) ? ReadType[type] : WriteType[type];
    const payload = payloadBytes(record);
    return this.writer(HEADER_BYTES + payload.length)
      .bytes(magic)
      .u8(version)
      .u8(RequestAction[action])
      .u8(code)
      .bytes(payload)
      .toData();
  }

  decode(bytes: number[]): DecodedRequest {
    const reader = this.reader(bytes);
    const magic = reader.take(this.magic.length);
    const version = reader.u8();
    const action = reader.u8() === RequestAction.read ? 'read' : 'write';
    const code = reader.u8();
    const type = action === 'read' ? keyOfCode(ReadType, code) : keyOfCode(WriteType, code);
    return { version, magic, action, type };
  }
}
