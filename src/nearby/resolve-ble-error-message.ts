import { lookup } from '@/domain/lookup';
import type { TextKey } from '@/i18n/resources';
import type { Translate } from '@/i18n/translation';

/** Failures whose own message says too little to a user, by the error's name or that message. */
const TEXT_KEYS: Record<string, TextKey> = {
  DEVICE_RESOURCE_NOT_SUPPORTED: 'error.productNotSupported',
  PARSE_ERROR: 'error.deviceInfoReadFailed',
  CHECK_PASSWORD_ERROR: 'error.devicePasswordMismatch',
  PERIPHERAL_NOT_FOUND: 'error.connectFailedWithPeripheralNotFound',
  oldProtocolResponse: 'error.productNotSupported',
  protocolVersionError: 'error.productNotSupported',
};

/** What to tell the user about a failed connection or exchange with a device. */
export function resolveBleErrorMessage(failure: unknown, t: Translate): string {
  if (!(failure instanceof Error)) return t('error.unknownError');
  const key = lookup(TEXT_KEYS, failure.name) ?? lookup(TEXT_KEYS, failure.message);
  return key ? t(key) : failure.message || t('error.unknownError');
}
