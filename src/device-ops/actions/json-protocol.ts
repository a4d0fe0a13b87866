import { parseJson } from '@/core/helpers/parse-json';
import type { GatewayTslInfo } from '@/device-model/gateway-tsl-info';
import { isRecord } from '@/domain/is-record';

/** Asks for everything, or changes what the patch names. */
export type JsonRequest = { query_all: true } | { set: GatewayTslInfo };

export interface JsonResponse {
  /** `code` 0 is success. */
  result?: { code?: unknown; message?: string | null };
  data?: GatewayTslInfo;
}

/** The messages of a gateway: one JSON object in UTF-8, nothing around it. */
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
