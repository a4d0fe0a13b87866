import { isIdentifierKey, isSensitiveKey, shouldPreserveSentrySystemId } from './key-classes';
import { REDACTED_PLACEHOLDER, TRUNCATED_PLACEHOLDER, UNSUPPORTED_PLACEHOLDER } from './placeholders';
import { sanitizeStringValue } from './sanitize-string-value';

const MAX_DEPTH = 6;

/** Keeps the last six characters: enough to recognize a known device, too few to identify an unknown one. */
export function maskIdentifier(text: string): string {
  const trimmed = text.trim();
  return trimmed.length <= 6 ? REDACTED_PLACEHOLDER : `***${trimmed.slice(-6)}`;
}

function sanitizeText(text: string, key: string): string {
  if (shouldPreserveSentrySystemId(key)) return text;
  if (isSensitiveKey(key)) return REDACTED_PLACEHOLDER;
  return isIdentifierKey(key) ? maskIdentifier(text) : sanitizeStringValue(text);
}

function sanitizeField(key: string, value: unknown, depth: number): unknown {
  if (isSensitiveKey(key)) return REDACTED_PLACEHOLDER;
  if (!isIdentifierKey(key)) return sanitizeValue(value, key, depth);
  return typeof value === 'string' ? maskIdentifier(value) : REDACTED_PLACEHOLDER;
}

/** Returns a redacted copy. `key` is the name of the property that holds the value. */
export function sanitizeValue(value: unknown, key = '', depth = 0): unknown {
  if (value === null || value === undefined) return value;
  if (depth > MAX_DEPTH) return TRUNCATED_PLACEHOLDER;
  if (typeof value === 'string') return sanitizeText(value, key);
  if (typeof value === 'number' || typeof value === 'boolean') {
    return isSensitiveKey(key) ? REDACTED_PLACEHOLDER : value;
  }
  if (Array.isArray(value)) return value.map((item) => sanitizeValue(item, key, depth + 1));
  if (typeof value !== 'object') return UNSUPPORTED_PLACEHOLDER;
  return Object.fromEntries(
    Object.entries(value).map(([name, field]) => [name, sanitizeField(name, field, depth + 1)]),
  );
}
