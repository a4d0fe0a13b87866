import { normalizeUnknownError } from '@/domain/errors/normalize-unknown-error';
import { translate } from '@/i18n/i18n';
import { resolveBleErrorMessage } from './resolve-ble-error-message';

/**
 * Like `normalizeUnknownError`, but replaces the message "Wrong password" of a device, which the user could take for
 * the WiFi or account password.
 */
export function normalizeDeviceError(thrown: unknown, fallbackMessage: string): Error {
  const error = normalizeUnknownError(thrown, fallbackMessage);
  if (error.name !== 'CHECK_PASSWORD_ERROR') return error;
  return new Error(resolveBleErrorMessage(error, translate), { cause: error });
}
