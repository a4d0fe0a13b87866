import { translate } from '@/i18n/i18n';
import { AUTH_INVALID_RESPONSE_ERROR } from '../auth/auth-constants';
import type { NormalizedHttpError } from './normalized-http-error';

/** The failure of a request that something else than a Qel server has answered, or one that has lost its mind. */
export const buildInvalidResponseError = (statusCode: number): NormalizedHttpError => ({
  statusCode,
  message: translate('error.authInvalidResponse'),
  originalMessage: AUTH_INVALID_RESPONSE_ERROR,
  errorCode: AUTH_INVALID_RESPONSE_ERROR,
});
