import { buildInvalidResponseError } from '@/core/http/invalid-response-error';
import { isRecord } from '@/domain/is-record';
import {
  normalizeOtaUpgradeResponse,
  type OtaUpgradeReply,
  type OtaUpgradeResponse,
} from '@/domain/ota/ota-upgrade-response';

/**
 * Fills in values that the server omits: counts of 0, empty lists, and sometimes all counts, which are then derived
 * from the accepted devices. Throws when the response has neither counts nor lists: the outcome is then unknown, as
 * after a lost response.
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
