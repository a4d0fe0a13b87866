import { type HttpErrorHandler, type HttpErrorOptions, handleHttpError } from './http-error-policy';

let globalErrorHandler: HttpErrorHandler | undefined;

/** The app has one place that shows failures nobody else deals with; it registers itself here. */
export function setGlobalErrorHandler(handler: HttpErrorHandler): void {
  globalErrorHandler = handler;
}

export const getGlobalErrorHandler = (): HttpErrorHandler | undefined => globalErrorHandler;

export function invokeGlobalErrorHandler(error: unknown, options?: HttpErrorOptions): void {
  if (globalErrorHandler) globalErrorHandler(error, options);
  else handleHttpError(error, { showErrorMessage: false, ...options });
}
