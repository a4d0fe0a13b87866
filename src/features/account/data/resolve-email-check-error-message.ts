import { normalizeRequestError } from '@/domain/errors/normalize-request-error';
import { createErrorTranslator } from '@/i18n/error-translator';

const translator = createErrorTranslator();

/** Prefers the server's message about the `email` field to the general error message. */
export function resolveEmailCheckErrorMessage(error: unknown, fallback: string): string {
  const { fieldErrors, message } = normalizeRequestError(error);
  const fieldMessage = fieldErrors?.find((one) => one.field === 'email' && one.message)?.message;
  return fieldMessage ? translator.translate(fieldMessage) : message || fallback;
}
