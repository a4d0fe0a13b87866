import { hasText } from '../format/has-text';

/** Returns undefined for blank strings. Other strings aren't trimmed. */
export function normalizeOptionalString(value: unknown): string | undefined {
  return hasText(value) ? value : undefined;
}

/** For route parameters, which are arrays when the link contains them several times: uses the first value. */
export function normalizeOptionalStringParam(value: unknown): string | undefined {
  return normalizeOptionalString(Array.isArray(value) ? value[0] : value);
}
