import { sanitizeStringValue } from './sanitize-string-value';
import { toOptionalString } from './to-optional-string';

/** The scheme and host of a server's address: path and query may tell more than which server it is. */
export function sanitizeServerUrlForTag(value: unknown): string {
  const text = toOptionalString(value);
  if (!text) return '-';
  try {
    const { protocol, host } = new URL(text);
    return `${protocol}//${host}`;
  } catch {
    return sanitizeStringValue(text);
  }
}
