import { BaseAction } from './base-action';
import type { JsonRequest, JsonResponse } from './json-protocol';

type SuccessResponse = JsonResponse & { result: { code: 0 } };

/** Base class of the gateway actions: gateways use JSON instead of IPSO. */
export abstract class BleJsonAction extends BaseAction {
  protected async sendJson(request: JsonRequest, peripheralId?: string): Promise<JsonResponse> {
    const reply = await this.send(this.api.jsonProtocol.encodeRequest(request), peripheralId);
    return this.api.jsonProtocol.decodeResponse(reply);
  }

  protected assertSuccessResult(response: JsonResponse): asserts response is SuccessResponse {
    const { result } = response;
    if (!result) throw new Error('Invalid JSON response: missing result');
    if (result.code !== 0) throw new Error(result.message ?? `JSON response error: ${result.code}`);
  }
}
