/** Returns false for strings of whitespace only. */
export const hasText = (value: unknown): value is string => typeof value === 'string' && value.trim() !== '';
