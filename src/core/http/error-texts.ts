import type { ErrorTranslator } from '@/i18n/error-translator';
import type { NetworkDebugInfo } from './network-debug-info';

const toText = (value: unknown) => (typeof value === 'string' ? value : String(value ?? ''));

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

export function resolveErrorCode(originalMessage: unknown, debugInfo: NetworkDebugInfo): string | undefined {
  if (debugInfo.nativeCategory) return `network.${debugInfo.nativeCategory}`;
  return toText(originalMessage) || undefined;
}
