import { hasText } from '../format/has-text';

/**
 * Returns an error with a message for the user. An existing message is never changed, because callers recognize a
 * cancelled operation by it.
 */
export function normalizeUnknownError(thrown: unknown, fallbackMessage: string): Error {
  const message = (thrown as { message?: unknown } | null | undefined)?.message;
  if (thrown instanceof Error && hasText(message)) return thrown;
  return new Error(hasText(message) ? message : fallbackMessage, { cause: thrown });
}
