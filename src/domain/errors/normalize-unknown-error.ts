import { hasText } from '../format/has-text';

/**
 * Whatever a step threw, as an error with a message to show. The message of an error, or of a failed
 * request's record, stays as it is: flows recognise their abort markers by it.
 */
export function normalizeUnknownError(thrown: unknown, fallbackMessage: string): Error {
  const message = (thrown as { message?: unknown } | null | undefined)?.message;
  if (thrown instanceof Error && hasText(message)) return thrown;
  return new Error(hasText(message) ? message : fallbackMessage, { cause: thrown });
}
