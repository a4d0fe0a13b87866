import { isSensitiveKey } from './key-classes';
import { REDACTED_PLACEHOLDER } from './placeholders';
import { sanitizeStringValue } from './sanitize-string-value';

function sanitizeMember(key: string, value: unknown): unknown {
  if (key && isSensitiveKey(key)) return REDACTED_PLACEHOLDER;
  return typeof value === 'string' ? sanitizeStringValue(value) : value;
}

function redactJson(text: string): string | undefined {
  try {
    return JSON.stringify(JSON.parse(text, sanitizeMember));
  } catch {
    return undefined;
  }
}

function sanitizeLogJsonLine(line: string): string {
  // A logged array is a line of its own. An object may have text in front of it.
  const list = line.startsWith('[') ? redactJson(line) : undefined;
  const start = line.indexOf('{');
  if (list !== undefined || start < 0) return list ?? line;
  const record = redactJson(line.slice(start));
  return record === undefined ? line : line.slice(0, start) + record;
}

/** Redacts logged objects and arrays. Other text stays unchanged. */
export const sanitizeLogContent = (content: string): string =>
  content.split('\n').map(sanitizeLogJsonLine).join('\n');
