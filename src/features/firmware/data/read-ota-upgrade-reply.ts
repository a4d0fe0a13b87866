import { buildInvalidResponseError } from '@/core/http/invalid-response-error';
import { isRecord } from '@/domain/is-record';
import {
  normalizeOtaUpgradeResponse,
  type OtaUpgradeReply,
  type OtaUpgradeResponse,
} from '@/domain/ota/ota-upgrade-response';

/**
 * What the server made of an upgrade request. It leaves out a count of 0, as it does an empty list, and may leave out
 * all of them, which its lists tell as well. With neither, nobody knows what it has done: that fails like a request
 * without an answer.
 */
export function readOtaUpgradeReply(reply: unknown, sentCount: number): OtaUpgradeResponse {
  if (!isRecord(reply) || !(reply.results || reply.accepted || reply.errors)) {
    throw buildInvalidResponseError(200);
  }
  const response = normalizeOtaUpgradeResponse(reply as unknown as OtaUpgradeReply);
  const told: Partial<OtaUpgradeResponse['results']> | undefined = response.results;
  const accepted = new Set(response.accepted).size;
  const counted = { accepted, rejected: sentCount - accepted, total: sentCount };
  return { ...response, results: told ? { accepted: 0, rejected: 0, total: 0, ...told } : counted };
}
