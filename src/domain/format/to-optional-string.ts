/** Returns the trimmed text, or undefined for blank text and other types. */
export function toOptionalString(value: unknown): string | undefined {
  return typeof value === 'string' ? value.trim() || undefined : undefined;
}
