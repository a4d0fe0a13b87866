import { translate } from '@/i18n/i18n';
import { AUTH_INVALID_RESPONSE_ERROR } from '../auth/auth-constants';
import type { NormalizedHttpError } from './normalized-http-error';

/** For a response that isn't from a Qel server, or that is malformed. */
export const buildInvalidResponseError = (statusCode: number): NormalizedHttpError => ({
  statusCode,
  message: translate('error.authInvalidResponse'),
  originalMessage: AUTH_INVALID_RESPONSE_ERROR,
  errorCode: AUTH_INVALID_RESPONSE_ERROR,
});
