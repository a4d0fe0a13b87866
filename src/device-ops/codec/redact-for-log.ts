import { isSensitiveKey } from '@/core/redaction/key-classes';
import { REDACTED_PLACEHOLDER } from '@/core/redaction/placeholders';
import { sanitizeStringValue } from '@/core/redaction/sanitize-string-value';
import { isRecord } from '@/domain/is-record';

/** Removes passwords, keys and tokens. Serial numbers stay readable. */
export function redactForLog(value: unknown): unknown {
  if (typeof value === 'string') return sanitizeStringValue(value);
  if (Array.isArray(value)) return value.map(redactForLog);
  if (!isRecord(value)) return value;
  return Object.fromEntries(
    Object.entries(value).map(([key, member]) => [
      key,
      isSensitiveKey(key) ? REDACTED_PLACEHOLDER : redactForLog(member),
    ]),
  );
}
