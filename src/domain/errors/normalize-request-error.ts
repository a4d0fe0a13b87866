import { isObject } from '../is-object';
import type { RequestErrorInfo, RequestErrorType, RequestFieldError } from './request-error-info';

const TYPES_BY_STATUS: Readonly<Record<number, RequestErrorType>> = {
  0: 'network',
  400: 'validation',
  401: 'auth',
  403: 'permission',
  404: 'notFound',
  409: 'conflict',
  422: 'validation',
  429: 'rateLimit',
};

const isText = (value: unknown): value is string => typeof value === 'string';
const isNumber = (value: unknown): value is number => typeof value === 'number';

function createRequestFieldError(entry: unknown): RequestFieldError[] {
  if (!isObject(entry) || !isText(entry.field)) return [];
  const { field, message, code, field_path: fieldPath } = entry;
  return [
    {
      field,
      ...(isText(message) && { message }),
      ...(isText(code) && { code }),
      ...(isText(fieldPath) && { fieldPath }),
    },
  ];
}

/** The server sends field errors as an array, or as an object with the messages of each field. */
function normalizeFieldErrors(errors: unknown): RequestFieldError[] | undefined {
  if (!isObject(errors)) return undefined;
  const fieldErrors = Array.isArray(errors)
    ? errors.flatMap(createRequestFieldError)
    : Object.entries(errors).flatMap(([field, messages]) =>
        Array.isArray(messages) ? messages.filter(isText).map((message) => ({ field, message })) : [],
      );
  return fieldErrors.length ? fieldErrors : undefined;
}

function resolveRequestErrorType(status?: number, code?: string): RequestErrorType {
  if (code?.startsWith('network.')) return 'network';
  if (status === undefined) return 'unknown';
  return TYPES_BY_STATUS[status] ?? (status >= 500 ? 'server' : 'unknown');
}

/** Accepts any thrown value, and never throws. */
export function normalizeRequestError(error: unknown): RequestErrorInfo {
  if (!isObject(error)) return { type: 'unknown' };
  const status = [error.statusCode, error.status].find(isNumber);
  const code = [error.errorCode, error.code, error.originalMessage].find(isText);
  const message = [error.message, error.originalMessage].find(isText);
  const fieldErrors = normalizeFieldErrors(error.errors);
  const type = fieldErrors ? 'validation' : resolveRequestErrorType(status, code);
  return { type, code, status, message, fieldErrors };
}
