import { errorText } from './error-text';
import { getHttpStatus } from './get-http-status';
import { normalizeRequestError } from './normalize-request-error';
import { normalizeUnknownError } from './normalize-unknown-error';

describe('normalizeRequestError', () => {
  it.each([
    [{ statusCode: 500, errorCode: 'network.offline' }, 'network'],
    [{ statusCode: 0 }, 'network'],
    [{ status: 401 }, 'auth'],
    [{ statusCode: 409, errors: [] }, 'conflict'],
    [{ statusCode: 404, errors: [{ field: 'name', message: 'Taken' }] }, 'validation'],
    [{ statusCode: 422, errors: { email: 'Taken' } }, 'validation'],
    [{ statusCode: 418 }, 'unknown'],
    [{ statusCode: 503 }, 'server'],
    [{ statusCode: '503' }, 'unknown'],
    [new Error('x'), 'unknown'],
  ])('classifies %j as %s', (error, type) => {
    expect(normalizeRequestError(error).type).toBe(type);
  });

  it('returns only the type "unknown" for a value that is not an object', () => {
    expect(normalizeRequestError('boom')).toStrictEqual({ type: 'unknown' });
    expect(normalizeRequestError(null)).toStrictEqual({ type: 'unknown' });
  });

  it('uses originalMessage when the error has no code and no message', () => {
    expect(
      normalizeRequestError({ errorCode: null, originalMessage: 'display.not_retryable' }),
    ).toMatchObject({
      code: 'display.not_retryable',
      message: 'display.not_retryable',
    });
  });

  it('reads field errors from an object or an array, and ignores invalid entries', () => {
    const map = { email: ['Taken', 'Too long', 3], name: 'no list' };
    expect(normalizeRequestError({ errors: map }).fieldErrors).toStrictEqual([
      { field: 'email', message: 'Taken' },
      { field: 'email', message: 'Too long' },
    ]);
    const list = [
      { field: 'sn', code: 'dup', field_path: 'devices.0.sn', message: 1 },
      { field: 2 },
      null,
      'x',
    ];
    expect(normalizeRequestError({ errors: list }).fieldErrors).toStrictEqual([
      { field: 'sn', code: 'dup', fieldPath: 'devices.0.sn' },
    ]);
  });
});

describe('normalizeUnknownError', () => {
  it('keeps the message of errors and failed requests, even when applied twice', () => {
    const aborted = new Error('GATEWAY_CONFIG_ABORTED');
    expect(normalizeUnknownError(normalizeUnknownError(aborted, 'Failed'), 'Failed')).toBe(aborted);
    const request = normalizeUnknownError({ statusCode: 409, message: 'Already bound' }, 'Failed');
    expect(request).toBeInstanceOf(Error);
    expect(normalizeUnknownError(request, 'Other').message).toBe('Already bound');
  });

  it.each([[undefined], [null], [new Error('')], [{ message: ' ' }], [{ message: 7 }], ['text']])(
    'uses the fallback message for %p',
    (thrown) => {
      expect(normalizeUnknownError(thrown, 'Failed').message).toBe('Failed');
    },
  );
});

it('reads the HTTP status of normalized errors and of raw Axios errors', () => {
  expect([{ statusCode: 403 }, { response: { status: 400 } }, {}, 'x', null].map(getHttpStatus)).toEqual([
    403,
    400,
    undefined,
    undefined,
    undefined,
  ]);
});

test('errorText returns the message of any value that a library rejects with', () => {
  const reasons = [new Error('Lost'), { message: 'Lost' }, 'Lost', undefined];
  expect(reasons.map(errorText)).toEqual(['Lost', 'Lost', 'Lost', 'undefined']);
});
