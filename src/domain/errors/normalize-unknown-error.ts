const hasMessage = (value: unknown): value is { message: string } =>
  typeof value === 'object' &&
  value !== null &&
  typeof (value as { message?: unknown }).message === 'string' &&
  (value as { message: string }).message.trim() !== '';

/**
 * Whatever a step threw, as an error with a message to show. The message of an error, or of a failed
 * request's record, stays as it is: flows recognise their abort markers by it.
 */
export function normalizeUnknownError(thrown: unknown, fallbackMessage: string): Error {
  if (!hasMessage(thrown)) return new Error(fallbackMessage, { cause: thrown });
  return thrown instanceof Error ? thrown : new Error(thrown.message, { cause: thrown });
}
