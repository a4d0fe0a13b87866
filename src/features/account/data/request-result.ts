import { getHttpStatus } from '@/domain/errors/get-http-status';
import { normalizeRequestError } from '@/domain/errors/normalize-request-error';
import { normalizeUnknownError } from '@/domain/errors/normalize-unknown-error';
import { translate } from '@/i18n/i18n';

/** Result of a request that never rejects. The `message` is for the user. */
export type RequestResult<Data = void> =
  { success: true; data?: Data } | { success: false; error: { name: string; message: string } };

export const getServerCode = (error: unknown): string | undefined => normalizeRequestError(error).code;

export function getFailureText(error: unknown, fallback = translate('error.unknownError')): string {
  // The auth token of an earlier step has expired or was already used, so a retry would fail as well.
  if (getServerCode(error) === 'user.auth_token_incorrect') return translate('error.verificationExpired');
  return normalizeUnknownError(error, fallback).message;
}

/** Returns true for server and network errors, which the user can't fix by changing the input. */
export const isServerOrNetworkError = (error: unknown): boolean => (getHttpStatus(error) ?? 0) >= 500;

/** Returns the data, or throws an error with the failure's message. */
export function unwrapResult<Data>(result: RequestResult<Data>): Data | undefined {
  if (result.success) return result.data;
  throw new Error(result.error.message);
}
