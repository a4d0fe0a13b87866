import { DataMessage, type DataMessageRecord, type DecodedData } from './legacy/data-message';
import { LEGACY_MARKER, LEGACY_VERSION } from './legacy/message';
import { type DecodedRequest, RequestMessage, type RequestRecord } from './legacy/request-message';
import { type DecodedResponse, ResponseMessage, type ResponseRecord } from './legacy/response-message';

/** The devices' legacy message protocol, of which the app only uses the disconnect message. */
export class BleProtocol {
  readonly version: number = LEGACY_VERSION;
  readonly magic = LEGACY_MARKER;

  isData(input: unknown): boolean {
    return new DataMessage().verify(input);
  }

  decodeData(bytes: number[]): DecodedData {
    return new DataMessage().decode(bytes);
  }

  encodeData(record: DataMessageRecord): number[] {
    return new DataMessage().encode(record);
  }

  isRequest(input: unknown): boolean {
    return new RequestMessage().verify(input);
  }

  decodeRequest(bytes: number[]): DecodedRequest {
    return new RequestMessage().decode(bytes);
  }

  encodeRequest(record: RequestRecord): number[] {
    return new RequestMessage().encode(record);
  }

  isResponse(input: unknown): boolean {
    return new ResponseMessage().verify(input);
  }

  decodeResponse(bytes: number[]): DecodedResponse {
    return new ResponseMessage().decode(bytes);
  }

  encodeResponse(record: ResponseRecord): number[] {
    return new ResponseMessage().encode(record);
  }
}
