import { normalizeRequestError } from '@/domain/errors/normalize-request-error';
import type { RequestErrorType } from '@/domain/errors/request-error-info';

const UNCERTAIN: readonly RequestErrorType[] = ['network', 'server', 'unknown'];

/** Whether a failure leaves open if the server has taken the request. */
export const isOutcomeUncertain = (requestError: unknown): boolean =>
  UNCERTAIN.includes(normalizeRequestError(requestError).type);
