import { hasText } from '../format/has-text';

/** A non-blank text as it stands, or nothing. */
export function normalizeOptionalString(value: unknown): string | undefined {
  return hasText(value) ? value : undefined;
}

/** The same for a route parameter, which is a list when the link repeats it: the first one counts. */
export function normalizeOptionalStringParam(value: unknown): string | undefined {
  return normalizeOptionalString(Array.isArray(value) ? value[0] : value);
}
