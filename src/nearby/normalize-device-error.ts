import { normalizeUnknownError } from '@/domain/errors/normalize-unknown-error';
import { translate } from '@/i18n/i18n';
import { resolveBleErrorMessage } from './resolve-ble-error-message';

/**
 * As `normalizeUnknownError`, for pages that show what a device says of a failure: "Wrong password" would be read
 * there as that of the WiFi or the account.
 */
export function normalizeDeviceError(thrown: unknown, fallbackMessage: string): Error {
  const error = normalizeUnknownError(thrown, fallbackMessage);
  if (error.name !== 'CHECK_PASSWORD_ERROR') return error;
  return new Error(resolveBleErrorMessage(error, translate), { cause: error });
}
