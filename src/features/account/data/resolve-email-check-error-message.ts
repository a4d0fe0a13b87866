import { normalizeRequestError } from '@/domain/errors/normalize-request-error';
import { createErrorTranslator } from '@/i18n/error-translator';

const translator = createErrorTranslator();

/** What a failed check of an address tells the user: first of all what the server has against the address. */
export function resolveEmailCheckErrorMessage(error: unknown, fallback: string): string {
  const { fieldErrors, message } = normalizeRequestError(error);
  const fieldMessage = fieldErrors?.find((one) => one.field === 'email' && one.message)?.message;
  return fieldMessage ? translator.translate(fieldMessage) : message || fallback;
}
