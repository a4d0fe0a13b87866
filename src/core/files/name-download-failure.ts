import { errorText } from '@/domain/errors/error-text';
import { createErrorTranslator } from '@/i18n/error-translator';
import { classifyNativeNetworkError } from '../http/native-network-error';

/** What isn't the network's doing, by the words that phones and browsers have for it. */
const OTHER_CAUSES: readonly [RegExp, code: string][] = [
  [/has status/i, 'error.serverError'],
  [/no space left/i, 'error.saveFailed'],
];

const translator = createErrorTranslator();

/** Users read why a download has failed, and platforms tell it in English and about their own insides. */
export function nameDownloadFailure(cause: unknown): Error {
  const text = errorText(cause);
  const [, otherCode = 'Network Error'] = OTHER_CAUSES.find(([words]) => words.test(text)) ?? [];
  const category = classifyNativeNetworkError(text);
  const code = category ? `network.${category}` : otherCode;
  return new Error(translator.translate(code), { cause });
}
