import { AxiosError, type AxiosResponse, type InternalAxiosRequestConfig } from 'axios';
import { createErrorTranslator } from '@/i18n/error-translator';
import { TOKEN_KEY } from '../auth/auth-constants';
import { createMemoryAuthStorage } from '../auth/memory-auth-storage.fixture';
import { TokenManager } from '../auth/token-manager';
import { Logger } from '../log/logger';
import { createHttpClient, type HttpClientOptions } from './http-client';

type Answer = (config: InternalAxiosRequestConfig) => Promise<AxiosResponse>;

/** Throws for an error status, like the real axios adapters. */
const reply =
  (status: number, body: unknown): Answer =>
  async (config) => {
    const request = { _response: JSON.stringify(body), status };
    const response = { status, data: JSON.stringify(body), headers: {}, statusText: '', config, request };
    if (status < 300) return response;
    throw new AxiosError(`status ${status}`, AxiosError.ERR_BAD_REQUEST, config, request, response);
  };

const networkError =
  (nativeText: string, code: string = AxiosError.ERR_NETWORK): Answer =>
  async (config) => {
    throw new AxiosError('Network Error', code, config, {
      _response: nativeText,
      status: 0,
      _hasError: true,
    });
  };

function setUp(answer: Answer, options: Partial<HttpClientOptions> = {}) {
  const { items, storage } = createMemoryAuthStorage({ expiresAt: Date.now() + 3_600_000 });
  const tokenManager = new TokenManager({ storage, refreshFn: jest.fn() });
  const onClearAuth = jest.fn((sentWith) => tokenManager.clearTokens(sentWith));
  const client = createHttpClient({
    baseURL: 'https://qel.example/api/v1',
    tokenManager,
    onClearAuth,
    errorTranslator: createErrorTranslator(),
    ...options,
  });
  const adapter = jest.fn(answer);
  client.defaults.adapter = adapter;
  return { items, storage, tokenManager, onClearAuth, client, adapter };
}

const ONLINE = { isConnected: true, isInternetReachable: true };
const OFFLINE = { isConnected: true, isInternetReachable: false };

describe('sending a request', () => {
  it('uses the current base URL, and the access token except for /auth/refresh', async () => {
    const { client, adapter } = setUp(reply(200, { time: 1 }));
    expect((await client.get('/events')).data).toEqual({ time: 1 });
    client.defaults.baseURL = 'https://other.example/api/v1';
    await client.post('/auth/refresh', {});
    const [first, second] = adapter.mock.calls.map(([config]) => config);
    expect(first?.headers.Authorization).toBe('Bearer old-token');
    expect(first?.timeout).toBe(30_000);
    expect(second?.headers.Authorization).toBeUndefined();
    expect(second?.baseURL).toBe('https://other.example/api/v1');
  });

  it('rejects with a normalized error when the access token cannot be read', async () => {
    const ensureValidToken = jest.fn().mockRejectedValue(new Error('keychain locked'));
    const { client, adapter } = setUp(reply(200, {}), {
      tokenManager: { ensureValidToken, getAuthGeneration: () => 0 },
    });
    await expect(client.get('/events')).rejects.toMatchObject({ originalMessage: 'keychain locked' });
    expect(adapter).not.toHaveBeenCalled();
  });

  it('sends /login even when the token cannot be read, and keeps a newer session after its late 401', async () => {
    const refusal = Promise.withResolvers<void>();
    const { client, items, storage, tokenManager, adapter } = setUp(async (config) => {
      await refusal.promise;
      return reply(401, { message: 'validation.authorization_required' })(config);
    });
    storage.getItem.mockRejectedValueOnce(new Error('keychain locked'));
    const late = client.post('/login', {});
    while (!adapter.mock.calls.length) await Promise.resolve();
    expect(adapter.mock.calls[0]?.[0].headers.Authorization).toBeUndefined();
    await tokenManager.saveTokens('signed-in', 'signed-in-refresh', 3600, 7200);
    refusal.resolve();
    await expect(late).rejects.toMatchObject({ statusCode: 401 });
    expect(items.get(TOKEN_KEY)).toBe('signed-in');
  });
});

describe('a network error', () => {
  it.each([
    ['The Internet connection appears to be offline.', ONLINE, 'offline', /^No internet connection/],
    ['Unable to resolve host "qel.example"', OFFLINE, 'offline', /^No internet connection/],
    ['Unable to resolve host "qel.example"', ONLINE, 'dns_resolution_failed', /^Unable to resolve/],
    ['Trust anchor for certification path not found.', OFFLINE, 'tls_trust_anchor', /fullchain/],
    ['Hostname qel.example not verified', ONLINE, 'tls_hostname_mismatch', /does not match/],
    ['CLEARTEXT communication not permitted', ONLINE, 'android_cleartext_blocked', /^Cleartext/],
    ['timeout', ONLINE, 'request_timeout', /^Request timeout$/],
    ['Failed to connect to qel.example/10.0.0.1:443', ONLINE, 'connection_refused', /^Unable to connect/],
    ['stream was reset', OFFLINE, 'offline', /^No internet connection/],
  ])('gets a message for its cause: %s', async (nativeText, state, category, message) => {
    const { client } = setUp(networkError(nativeText), { getNetworkState: async () => state });
    await expect(client.get('/events')).rejects.toEqual({
      statusCode: 500,
      message: expect.stringMatching(message),
      originalMessage: 'Network Error',
      errorCode: `network.${category}`,
    });
  });

  it('gets a general message when its cause is unknown', async () => {
    const getNetworkState = jest.fn().mockRejectedValue(new Error('no permission'));
    const { client } = setUp(networkError('stream was reset'), { getNetworkState });
    await expect(client.get('/events')).rejects.toMatchObject({
      message: 'Network error, please try again later',
      errorCode: 'Network Error',
    });
  });

  it('is recognized as a timeout in a browser, which provides no error text', async () => {
    const { client } = setUp(networkError('', AxiosError.ETIMEDOUT));
    await expect(client.get('/events')).rejects.toMatchObject({ message: 'Request timeout' });
  });

  it('is reported after 500 ms at the latest when the network state is not available', async () => {
    jest.useFakeTimers();
    try {
      const { client } = setUp(networkError('stream was reset'), {
        getNetworkState: () => new Promise(() => {}),
      });
      const failed = jest.fn();
      client.get('/events').catch(failed);
      await jest.advanceTimersByTimeAsync(499);
      expect(failed).not.toHaveBeenCalled();
      await jest.advanceTimersByTimeAsync(1);
      expect(failed).toHaveBeenCalledTimes(1);
      expect(jest.getTimerCount()).toBe(0);
    } finally {
      jest.useRealTimers();
    }
  });
});

it('rejects an HTML page with status 200, but accepts an empty response', async () => {
  let data = '<html>Welcome</html>';
  const { client } = setUp(async (config) => {
    const headers = { 'content-type': 'text/html; charset=utf-8' };
    return { status: 200, statusText: '', data, headers, config };
  });
  await expect(client.post('/devices/7/reboot')).rejects.toMatchObject({
    message: expect.stringMatching(/^Invalid server response/),
  });
  data = '';
  expect(await client.post('/devices/7/reboot')).toMatchObject({ status: 200 });
});

describe('an error response', () => {
  it('keeps its message key, field errors and status', async () => {
    const errors = [{ field: 'name', message: 'too long' }];
    const { client, onClearAuth } = setUp(
      reply(404, { message: 'x.unknown', detail: 'No such thing', errors }),
    );
    await expect(client.get('/devices/1')).rejects.toEqual({
      statusCode: 404,
      message: 'No such thing',
      originalMessage: 'x.unknown',
      errorCode: 'x.unknown',
      errors,
    });
    expect(onClearAuth).not.toHaveBeenCalled();
  });

  it.each([
    [502, '<html>Bad gateway</html>', 'Server error, please try again later'],
    [413, '<html>Request Entity Too Large</html>', 'File size exceeds limit'],
    [429, { message: '' }, 'Request too frequent'],
    [422, { detail: [{ loc: ['name'] }] }, 'Unknown error'],
    [422, { message: { name: 'too long' }, detail: 'The name is too long' }, 'The name is too long'],
    [403, { detail: 'Not your device' }, 'Not your device'],
  ])('without a message key gets a readable message (status %i)', async (status, body, message) => {
    const { client } = setUp(reply(status, body));
    await expect(client.get('/events')).rejects.toMatchObject({ message });
  });

  it('is logged without its body, which may contain user input', async () => {
    const log = jest.spyOn(Logger.extend('HttpClient'), 'error');
    const { client } = setUp(reply(400, { message: 'user.password_incorrect', given: 'paper-and-ink' }));
    await expect(client.post('/login', {})).rejects.toMatchObject({ statusCode: 400 });
    expect(log).toHaveBeenCalledTimes(1);
    expect(JSON.stringify(log.mock.calls)).not.toContain('paper-and-ink');
  });

  it('that rejects the access token ends the session', async () => {
    const { client, items, onClearAuth } = setUp(reply(401, { message: 'auth.token_invalid' }));
    await expect(client.get('/events')).rejects.toMatchObject({ statusCode: 401, _handled: true });
    expect(onClearAuth).toHaveBeenCalledWith({ expectedAccessToken: 'old-token', expectedGeneration: 0 });
    expect(items.size).toBe(0);
  });

  it('that rejects an earlier access token keeps the new session', async () => {
    const release = Promise.withResolvers<void>();
    const onAuthExpired = jest.fn();
    const { client, items, tokenManager, onClearAuth, adapter } = setUp(
      async (config) => {
        await release.promise;
        return reply(401, { message: 'auth.token_expired' })(config);
      },
      { onAuthExpired },
    );
    const request = client.get('/events');
    while (!adapter.mock.calls.length) await Promise.resolve();
    await tokenManager.saveTokens('signed-in', 'signed-in-refresh', 3600, 7200);
    release.resolve();

    await expect(request).rejects.toMatchObject({ _handled: true });
    expect(onClearAuth).toHaveBeenCalledWith({ expectedAccessToken: 'old-token', expectedGeneration: 0 });
    expect(items.get(TOKEN_KEY)).toBe('signed-in');
    expect(onAuthExpired).not.toHaveBeenCalled();
  });
});
