import { errorText } from '@/domain/errors/error-text';
import { createErrorTranslator } from '@/i18n/error-translator';
import { classifyNativeNetworkError } from '../http/native-network-error';

/** Failures that aren't network errors, recognized by the platform's error text. */
const OTHER_CAUSES: readonly [RegExp, code: string][] = [
  [/has status/i, 'error.serverError'],
  [/no space left/i, 'error.saveFailed'],
];

const translator = createErrorTranslator();

/** Returns an error with a translated message for the user, because the platform's text is technical English. */
export function translateDownloadFailure(cause: unknown): Error {
  const text = errorText(cause);
  const [, otherCode = 'Network Error'] = OTHER_CAUSES.find(([words]) => words.test(text)) ?? [];
  const category = classifyNativeNetworkError(text);
  const code = category ? `network.${category}` : otherCode;
  return new Error(translator.translate(code), { cause });
}
