import { sanitizeStringValue } from './sanitize-string-value';
import { maskIdentifier } from './sanitize-value';

/** A user id may be an email address or a mobile number, which `sanitizeStringValue` masks. */
export function sanitizeUserId(userId: string): string {
  const trimmed = userId.trim();
  const sanitized = sanitizeStringValue(trimmed);
  return sanitized === trimmed ? maskIdentifier(trimmed) : sanitized;
}
