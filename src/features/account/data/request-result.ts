import { getHttpStatus } from '@/domain/errors/get-http-status';
import { normalizeRequestError } from '@/domain/errors/normalize-request-error';
import { normalizeUnknownError } from '@/domain/errors/normalize-unknown-error';
import { translate } from '@/i18n/i18n';

export interface RequestFailure {
  name: string;
  /** For the user. */
  message: string;
  /** 500 when no reply came. */
  statusCode?: number;
}

/** The outcome of a request that never rejects. */
export type RequestResult<Data = void> =
  { success: true; data?: Data } | { success: false; error: RequestFailure };

export const getServerCode = (error: unknown): string | undefined => normalizeRequestError(error).code;

export function getFailureText(error: unknown, fallback = translate('error.unknownError')): string {
  // The proof of an earlier step has run out, or has served already: trying again here would never help.
  if (getServerCode(error) === 'user.auth_token_incorrect') return translate('error.verificationExpired');
  return normalizeUnknownError(error, fallback).message;
}

/** `describe` finds the text for the user. */
export const buildRequestFailure = (
  name: string,
  error: unknown,
  describe: (error: unknown) => string = getFailureText,
): RequestFailure => ({ name, message: describe(error), statusCode: getHttpStatus(error) });

/** A wrong entry is the user's to mend; the server's trouble, or one on the way to it, has to be told as such. */
export const isServerTrouble = (error: unknown): boolean => (getHttpStatus(error) ?? 0) >= 500;

/** For callers that take a failure as a rejection: gives the data, or throws the message. */
export function takeData<Data>(result: RequestResult<Data>): Data | undefined {
  if (result.success) return result.data;
  throw new Error(result.error.message);
}
