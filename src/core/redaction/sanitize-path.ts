import { sanitizeStringValue } from './sanitize-string-value';
import { toOptionalString } from './to-optional-string';

/** Returns the last segment of a file path, or "-" when there is none. */
export function sanitizePathForLog(value: unknown): string {
  const [path = ''] = (toOptionalString(value) ?? '').split(/[?#]/);
  const lastPiece = path.split(/[/\\]/).findLast(Boolean);
  return lastPiece ? sanitizeStringValue(lastPiece) : '-';
}
