import { invokeGlobalErrorHandler, setGlobalErrorHandler } from './global-error-handler';
import { checkAuthError, createHttpErrorHandler, handleHttpError } from './http-error-policy';

const NOT_FOUND = { statusCode: 404, originalMessage: 'device.not_found', message: 'Device not found' };
const EXPIRED = { statusCode: 401, originalMessage: 'auth.token_expired', message: 'Please sign in again' };

it.each([
  [401, 'auth.token_invalid', 'invalid_token'],
  [401, 'common.invalid_token', 'invalid_token'],
  [401, 'validation.authorization_required', 'unauthorized'],
  [401, 'auth.token_expired', 'token_expired'],
  [401, 'user.wrong_password', undefined],
  [401, undefined, undefined],
  [403, 'auth.token_expired', undefined],
])(
  'recognizes whether status %s with "%s" is an authentication error',
  (statusCode, originalMessage, type) => {
    const expected = type ? { isAuthError: true, type } : { isAuthError: false };
    expect(checkAuthError({ statusCode, originalMessage, message: 'text' })).toEqual(expected);
  },
);

it('shows an error only once, even when it is handled again', () => {
  const onShowError = jest.fn();
  const error = { ...NOT_FOUND };
  const handle = createHttpErrorHandler({ onShowError });
  expect(handle(error)).toEqual({ logout: false, authenticated: true, skipped: false, error });
  expect(handle(error)).toEqual({ logout: false, authenticated: true, skipped: true, error });
  handle(error, { skipHandled: false });
  expect(onShowError.mock.calls).toEqual([['Device not found']]);
});

it.each([
  ['  broken  ', 'broken'],
  [{ message: '  ' }, 'Something failed'],
  [undefined, 'Something failed'],
])('shows the text of %j, or the fallback message', (error, text) => {
  const onShowError = jest.fn();
  handleHttpError(error, { onShowError, fallbackMessage: 'Something failed' });
  expect(onShowError).toHaveBeenCalledWith(text);
});

it('ends the session without showing an error, even when clearing the credentials fails', async () => {
  const onShowError = jest.fn();
  const onClearAuth = jest.fn(() => Promise.reject(new Error('locked')));
  const onRedirectToLogin = jest.fn();
  const unhandled = jest.fn();
  process.on('unhandledRejection', unhandled);
  const result = handleHttpError({ ...EXPIRED }, { onShowError, onClearAuth, onRedirectToLogin });
  expect(result).toEqual({ logout: true, authenticated: false, skipped: false });
  await new Promise((resolve) => setTimeout(resolve, 5));
  process.off('unhandledRejection', unhandled);
  expect(unhandled).not.toHaveBeenCalled();
  expect(onClearAuth).toHaveBeenCalledTimes(1);
  expect(onRedirectToLogin).toHaveBeenCalledTimes(1);
  expect(onShowError).not.toHaveBeenCalled();
});

it('marks an error as handled without showing it until a global handler is registered', () => {
  const error = { ...NOT_FOUND };
  const onShowError = jest.fn();
  invokeGlobalErrorHandler(error, { onShowError });
  expect(onShowError).not.toHaveBeenCalled();
  expect(error).toMatchObject({ _handled: true });

  const handler = jest.fn();
  setGlobalErrorHandler(handler);
  invokeGlobalErrorHandler(error, { skipHandled: false });
  expect(handler).toHaveBeenCalledWith(error, { skipHandled: false });
});
