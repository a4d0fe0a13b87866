import { lookup } from '@/domain/lookup';
import type { TextKey } from '@/i18n/resources';
import type { Translate } from '@/i18n/translation';

/** Replaces messages that don't help the user. The keys are names or messages of errors. */
const TEXT_KEYS: Record<string, TextKey> = {
  DEVICE_RESOURCE_NOT_SUPPORTED: 'error.productNotSupported',
  PARSE_ERROR: 'error.deviceInfoReadFailed',
  CHECK_PASSWORD_ERROR: 'error.devicePasswordMismatch',
  PERIPHERAL_NOT_FOUND: 'error.connectFailedWithPeripheralNotFound',
  oldProtocolResponse: 'error.productNotSupported',
  protocolVersionError: 'error.productNotSupported',
};

/** Returns the text for the user after a failed connection or exchange with a device. */
export function resolveBleErrorMessage(failure: unknown, t: Translate): string {
  if (!(failure instanceof Error)) return t('error.unknownError');
  const key = lookup(TEXT_KEYS, failure.name) ?? lookup(TEXT_KEYS, failure.message);
  return key ? t(key) : failure.message || t('error.unknownError');
}
