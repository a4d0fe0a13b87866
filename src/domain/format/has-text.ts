/** Whether a value is a text of more than blanks. */
export const hasText = (value: unknown): value is string => typeof value === 'string' && value.trim() !== '';
