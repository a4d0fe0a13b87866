import type { ErrorTranslator } from '@/i18n/error-translator';
import type { NetworkDebugInfo } from './network-debug-info';

const toText = (value: unknown) => (typeof value === 'string' ? value : String(value ?? ''));

/** The text for the user: the server's own message in their language, else what went wrong on the way. */
export function resolveDisplayMessage(
  originalMessage: unknown,
  detail: unknown,
  debugInfo: NetworkDebugInfo,
  translator?: ErrorTranslator,
): string {
  if (!debugInfo.isNetworkError) {
    return translator ? translator.translate(originalMessage, detail) : toText(originalMessage);
  }
  if (debugInfo.nativeCategory) {
    const code = `network.${debugInfo.nativeCategory}`;
    return translator ? translator.translate(code, detail) : toText(detail ?? originalMessage);
  }
  return translator ? translator.translate('Network Error') : 'Network Error';
}

/** The text for a reply without a message: the HTTP library's own sentence is English to everyone. */
export function resolveStatusMessage(statusCode: number, translator?: ErrorTranslator): string {
  const code = statusCode >= 500 ? 'error.serverError' : 'error.unknownError';
  return translator ? translator.translate(code) : code;
}

export function resolveErrorCode(originalMessage: unknown, debugInfo: NetworkDebugInfo): string | undefined {
  if (debugInfo.nativeCategory) return `network.${debugInfo.nativeCategory}`;
  return toText(originalMessage) || undefined;
}
