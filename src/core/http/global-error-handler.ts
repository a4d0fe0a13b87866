import { type HttpErrorHandler, type HttpErrorOptions, handleHttpError } from './http-error-policy';

let globalErrorHandler: HttpErrorHandler | undefined;

/** Registers the handler that shows errors no other code has handled. */
export function setGlobalErrorHandler(handler: HttpErrorHandler): void {
  globalErrorHandler = handler;
}

export const getGlobalErrorHandler = (): HttpErrorHandler | undefined => globalErrorHandler;

export function invokeGlobalErrorHandler(error: unknown, options?: HttpErrorOptions): void {
  if (globalErrorHandler) globalErrorHandler(error, options);
  else handleHttpError(error, { showErrorMessage: false, ...options });
}
