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
  ])('takes %j for %s', (error, type) => {
    expect(normalizeRequestError(error).type).toBe(type);
  });

  it('says nothing about a value that is no record', () => {
    expect(normalizeRequestError('boom')).toStrictEqual({ type: 'unknown' });
    expect(normalizeRequestError(null)).toStrictEqual({ type: 'unknown' });
  });

  it('reads the message key where code and message are missing', () => {
    expect(
      normalizeRequestError({ errorCode: null, originalMessage: 'display.not_retryable' }),
    ).toMatchObject({
      code: 'display.not_retryable',
      message: 'display.not_retryable',
    });
  });

  it('reads field errors in both forms and drops what is none', () => {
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
  it('keeps the message of errors and of failed requests, however often it runs', () => {
    const aborted = new Error('GATEWAY_CONFIG_ABORTED');
    expect(normalizeUnknownError(normalizeUnknownError(aborted, 'Failed'), 'Failed')).toBe(aborted);
    const request = normalizeUnknownError({ statusCode: 409, message: 'Already bound' }, 'Failed');
    expect(request).toBeInstanceOf(Error);
    expect(normalizeUnknownError(request, 'Other').message).toBe('Already bound');
  });

  it.each([[undefined], [null], [new Error('')], [{ message: ' ' }], [{ message: 7 }], ['text']])(
    'shows the fallback for %p',
    (thrown) => {
      expect(normalizeUnknownError(thrown, 'Failed').message).toBe('Failed');
    },
  );
});

it('reads the HTTP status of normalised and raw failures', () => {
  expect([{ statusCode: 403 }, { response: { status: 400 } }, {}, 'x', null].map(getHttpStatus)).toEqual([
    403,
    400,
    undefined,
    undefined,
    undefined,
  ]);
});
