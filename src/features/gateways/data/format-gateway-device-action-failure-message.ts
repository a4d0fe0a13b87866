import { createErrorTranslator } from '@/i18n/error-translator';
import type { Translate } from '@/i18n/translation';

const errorTranslator = createErrorTranslator();

/** The text for a refused binding: the server gives a code of its own, a key of the catalogue or plain words. */
export const formatGatewayDeviceActionFailureMessage = (t: Translate, message?: string): string =>
  t(errorTranslator.translate(message || 'error.updateFailed'));
