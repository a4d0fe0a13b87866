import { Logger } from '../log/logger';
import type { NormalizedHttpError } from './normalized-http-error';

type AuthErrorType = 'invalid_token' | 'unauthorized' | 'token_expired';

/** Messages of a 401 that end the session. Any other 401, e.g. for a wrong old password, keeps it. */
const AUTH_ERROR_TYPES = new Map<unknown, AuthErrorType>([
  ['auth.token_invalid', 'invalid_token'],
  ['common.invalid_token', 'invalid_token'],
  ['validation.authorization_required', 'unauthorized'],
  ['auth.token_expired', 'token_expired'],
]);

export interface HttpErrorOptions {
  /** Not awaited. */
  onClearAuth?: () => unknown;
  onRedirectToLogin?: () => void;
  onShowError?: (message: string) => void;
  showErrorMessage?: boolean;
  skipHandled?: boolean;
  markAsHandled?: boolean;
  fallbackMessage?: string;
}

interface HttpErrorResult {
  logout: boolean;
  authenticated: boolean;
  skipped: boolean;
  error?: NormalizedHttpError;
}

const log = Logger.extend('HttpErrorPolicy');

const asRecord = (error: unknown) =>
  typeof error === 'object' && error !== null ? (error as NormalizedHttpError) : undefined;

export function checkAuthError(error: unknown): { isAuthError: boolean; type?: AuthErrorType } {
  const record = asRecord(error);
  if (record?.statusCode !== 401) return { isAuthError: false };
  const type = AUTH_ERROR_TYPES.get(record.originalMessage ?? record.message);
  return type ? { isAuthError: true, type } : { isAuthError: false };
}

export const isAuthError = (error: unknown): boolean => checkAuthError(error).isAuthError;

export const isErrorHandled = (error: unknown): boolean => asRecord(error)?._handled === true;

export function markErrorAsHandled(error: unknown): void {
  const record = asRecord(error);
  if (record) record._handled = true;
}

function getErrorText(error: unknown, fallbackMessage?: string): string | undefined {
  const message = asRecord(error)?.message;
  if (typeof message === 'string' && message.trim()) return message;
  return (typeof error === 'string' && error.trim()) || fallbackMessage;
}

async function clearAuth(onClearAuth: HttpErrorOptions['onClearAuth']): Promise<void> {
  try {
    await onClearAuth?.();
  } catch (error) {
    log.error('failed to clear auth:', error);
  }
}

function showError(error: unknown, options: HttpErrorOptions): void {
  const { onShowError, showErrorMessage = true, fallbackMessage } = options;
  const record = asRecord(error);
  const text = getErrorText(error, fallbackMessage);
  if (!showErrorMessage || !text || !onShowError || record?._toastShown) return;
  onShowError(text);
  if (record) record._toastShown = true;
}

/** Ends the session or shows the error message. By default, skips errors that were already handled. */
export function handleHttpError(error: unknown, options: HttpErrorOptions = {}): HttpErrorResult {
  const { skipHandled = true, markAsHandled = true } = options;
  const record = asRecord(error);
  if (skipHandled && record?._handled) {
    return { logout: false, authenticated: true, skipped: true, error: record };
  }
  const logout = isAuthError(error);
  if (logout) {
    void clearAuth(options.onClearAuth);
    options.onRedirectToLogin?.();
  } else {
    showError(error, options);
  }
  if (markAsHandled) markErrorAsHandled(error);
  return { logout, authenticated: !logout, skipped: false, ...(!logout && record && { error: record }) };
}

export function createHttpErrorHandler(defaults: HttpErrorOptions = {}) {
  return (error: unknown, options?: HttpErrorOptions) => handleHttpError(error, { ...defaults, ...options });
}
