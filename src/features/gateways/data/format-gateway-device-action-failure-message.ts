import { createErrorTranslator } from '@/i18n/error-translator';
import type { Translate } from '@/i18n/translation';

const errorTranslator = createErrorTranslator();

/** `message` is an error code of the server, a translation key or plain text. */
export const formatGatewayDeviceActionFailureMessage = (t: Translate, message?: string): string =>
  t(errorTranslator.translate(message || 'error.updateFailed'));
