import { parseJson } from '@/core/helpers/parse-json';
import type { GatewayTslInfo } from '@/device-model/gateway-tsl-info';
import { isRecord } from '@/domain/is-record';

/** "query_all" reads all data. "set" changes only the given fields. */
export type JsonRequest = { query_all: true } | { set: GatewayTslInfo };

export interface JsonResponse {
  /** `code` 0 means success. */
  result?: { code?: unknown; message?: string | null };
  data?: GatewayTslInfo;
}

/** Each message of a gateway is one JSON object in UTF-8, without a header. */
export class JsonProtocol {
  encodeRequest(request: JsonRequest): number[] {
    return [...new TextEncoder().encode(JSON.stringify(request))];
  }

  decodeResponse(bytes: readonly number[]): JsonResponse {
    const response = parseJson(new TextDecoder().decode(Uint8Array.from(bytes)));
    if (!isRecord(response)) throw new Error('Invalid JSON response: not a JSON object');
    return response;
  }
}
