/** The trimmed text, or nothing when the value is no text or a blank one. */
export function toOptionalString(value: unknown): string | undefined {
  return typeof value === 'string' ? value.trim() || undefined : undefined;
}
