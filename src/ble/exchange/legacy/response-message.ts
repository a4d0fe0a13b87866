import { Message } from './message';
import { keyOfCode, ResponseStatus, type ResponseStatusKey } from './message-types';

const RESPONSE_BYTES = 16;

export interface ResponseRecord {
  version?: number;
  magic?: readonly number[];
  status: ResponseStatusKey;
}

export interface DecodedResponse {
  version?: number;
  magic?: number[];
  status: ResponseStatusKey;
  response: number[];
}

export class ResponseMessage extends Message {
  verify(input: unknown): boolean {
    return typeof input === 'object' && input !== null && 'status' in input && input.status != null;
  }

  encode(record: ResponseRecord): number[] {
    this.assertValid(this.verify(record));
    const { status, magic = this.magic, version = this.version } = record;
    return this.writer(RESPONSE_BYTES).bytes(magic).u8(version).u8(ResponseStatus[status]).toData();
  }

  decode(response: number[]): DecodedResponse {
    try {
      const reader = this.reader(response);
      const magic = reader.take(this.magic.length);
      const version = reader.u8();
      const status = keyOfCode(ResponseStatus, reader.u8());
      return status ? { version, magic, status, response } : { status: 'invalid', response };
    } catch {
      return { status: 'invalid', response };
    }
  }
}
