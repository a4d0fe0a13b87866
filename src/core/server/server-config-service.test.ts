import { Logger } from '../log/logger';
import { persistStorage } from '../storage/persist-storage';
import { ServerConfigService } from './server-config-service';
import { SERVER_CONFIG_PERSIST_NAME } from './server-config-store';
import type { OfficialServerNode } from './server-presets';

jest.mock('expo-crypto', () => ({ randomUUID: () => 'id-1' }));

function setUp() {
  persistStorage.removeItem(SERVER_CONFIG_PERSIST_NAME);
  const service = new ServerConfigService();
  const onClearAuth = jest.fn();
  const onUpdateBaseUrl = jest.fn();
  service.initialize({
    officialNodes: [],
    defaultUrl: 'https://qel.example//',
    onClearAuth,
    onUpdateBaseUrl,
  });
  return { service, onClearAuth, onUpdateBaseUrl };
}

describe('switching servers', () => {
  it('updates the base URL of the HTTP client and ends the session', async () => {
    const { service, onClearAuth, onUpdateBaseUrl } = setUp();
    expect(service.getApiBaseUrl()).toBe('https://qel.example/api/v1');
    const request = { type: 'private', url: 'https://mine.example/', privateNodeId: 'id-1' } as const;
    expect(await service.switchServer(request)).toBe(true);
    expect(onUpdateBaseUrl.mock.calls).toEqual([['https://mine.example/api/v1']]);
    expect(onClearAuth).toHaveBeenCalledTimes(1);
    expect(service.getConfig()).toEqual({ ...request, officialNodeId: undefined });
  });

  it('switches even if the phone has no space left to store the choice', async () => {
    const { service, onClearAuth, onUpdateBaseUrl } = setUp();
    const write = jest.spyOn(persistStorage, 'setItem').mockImplementation(() => {
      throw new Error('no space left');
    });
    expect(await service.switchServer({ type: 'private', url: 'https://mine.example' })).toBe(true);
    expect(write).toHaveBeenCalled();
    write.mockRestore();
    expect(onUpdateBaseUrl.mock.calls).toEqual([['https://mine.example/api/v1']]);
    expect(onClearAuth).toHaveBeenCalledTimes(1);
  });

  it('keeps the session when the URL stays the same', async () => {
    const { service, onClearAuth, onUpdateBaseUrl } = setUp();
    await service.switchServer({ type: 'official', officialNodeId: 'China' });
    expect(onUpdateBaseUrl).toHaveBeenCalledTimes(1);
    expect(onClearAuth).not.toHaveBeenCalled();
  });

  it('rejects a URL with credentials, without logging the password', async () => {
    const { service, onClearAuth, onUpdateBaseUrl } = setUp();
    const before = service.getConfig();
    const logError = jest.spyOn(Logger.extend('ServerConfigService'), 'error');
    expect(await service.switchServer({ type: 'private', url: 'http://u:pw@h' })).toBe(false);
    expect(service.addPrivateServer('x', 'http://u:pw@h')).toBeNull();
    expect(service.updatePrivateServerUrl('id-1', 'http://u:pw@h')).toBe(false);
    expect(logError).toHaveBeenCalledTimes(3);
    expect(JSON.stringify(logError.mock.calls)).not.toContain('pw');
    expect(service.getConfig()).toEqual(before);
    expect(onUpdateBaseUrl).not.toHaveBeenCalled();
    expect(onClearAuth).not.toHaveBeenCalled();
  });
});

it.each([
  ['official', 'https://old.example', 'https://eu.example'],
  ['official', 'https://cn.example', 'https://cn.example'],
  ['official', 'https://default.example', 'https://default.example'],
  ['private', 'https://old.example', 'https://old.example'],
] as const)(
  'after an app update with a new URL for Europe, the stored %s server %s becomes %s',
  async (type, url, expected) => {
    const { service } = setUp();
    await service.switchServer({ type, url, officialNodeId: 'Europe' });
    const updated = new ServerConfigService();
    const officialNodes = [
      { id: 'Europe', url: 'https://eu.example' },
      { id: 'China', url: 'https://cn.example/' },
    ] as OfficialServerNode[];
    updated.initialize({ officialNodes, defaultUrl: 'https://default.example' });
    expect(updated.getServerUrl()).toBe(expected);
  },
);

it('returns the activation address for devices and for gateways', async () => {
  const { service } = setUp();
  await service.switchServer({ type: 'private', url: 'https://h:8443/a/' });
  expect(service.getGatewayActivationServerConfig()).toEqual({
    serverAddress: 'http://h',
    activatePort: 8443,
    activatePath: '/a/api/v1/auth/gateway/activate',
  });
  expect(service.getDeviceServerUrl()).toBe('http://h:8443/a/');
  expect(service.getDeviceServerActivePath('t1')).toBe('/api/v1/auth/device/activate?token=t1');
  expect(service.getDeviceServerActivePath('')).toBe('/api/v1/auth/device/activate');
});

it('throws before it is initialized', () => {
  const message = 'ServerConfigService not initialized. Call initialize() first.';
  expect(() => new ServerConfigService().getConfig()).toThrow(message);
});

describe('checking a server', () => {
  const answer = (status: number, body?: unknown) => async () =>
    ({
      status,
      ok: status < 300,
      json: async () => {
        if (body === undefined) throw new SyntaxError('not JSON');
        return body;
      },
    }) as Response;

  /** Never responds. Rejects when the request is aborted. */
  const hang = (_url: unknown, options?: RequestInit) =>
    new Promise<Response>((_, reject) => {
      options?.signal?.addEventListener('abort', () => reject(new Error('aborted')));
    });

  const spyOnFetch = () => jest.spyOn(globalThis, 'fetch');

  it.each([
    [200, { status: 'healthy', time: 5 }, { kind: 'healthy', resolvedUrl: 'https://h' }],
    [404, undefined, { kind: 'legacy', resolvedUrl: 'https://h', httpStatus: 404 }],
    [503, undefined, { kind: 'unhealthy', reason: 'http', httpStatus: 503 }],
    [200, undefined, { kind: 'unhealthy', reason: 'response' }],
    [200, { status: 'healthy', time: '5' }, { kind: 'unhealthy', reason: 'response' }],
    [200, null, { kind: 'unhealthy', reason: 'response' }],
    [200, { status: 'starting' }, { kind: 'unhealthy', reason: 'reported_unhealthy' }],
  ])(
    'returns the result for status %s and body %j, with one request for two identical checks',
    async (status, body, expected) => {
      const fetch = spyOnFetch().mockImplementation(answer(status, body));
      const { service } = setUp();
      const results = await Promise.all([
        service.verifyServerConnection('https://h'),
        service.verifyServerConnection('https://h/'),
      ]);
      expect(results[0]).toMatchObject(expected);
      expect(results[1]).toBe(results[0]);
      expect(fetch.mock.calls.map(([url]) => url)).toEqual(['https://h/api/v1/health']);
    },
  );

  it('retries over http after a timeout of 5 s, if allowed', async () => {
    jest.useFakeTimers();
    try {
      const { service } = setUp();
      const fetch = spyOnFetch().mockImplementation(hang);
      const strict = service.verifyServerConnection('https://h', { allowHttpFallback: false });
      await jest.advanceTimersByTimeAsync(5000);
      expect(await strict).toMatchObject({ kind: 'unreachable', reason: 'timeout' });
      expect(fetch).toHaveBeenCalledTimes(1);

      const lenient = service.verifyServerConnection('https://h');
      fetch.mockImplementation(answer(200, { status: 'healthy', time: 5 }));
      await jest.advanceTimersByTimeAsync(5000);
      expect(await lenient).toMatchObject({ kind: 'healthy', resolvedUrl: 'http://h' });
      expect(jest.getTimerCount()).toBe(0);
    } finally {
      jest.useRealTimers();
    }
  });

  it('caches each latency as soon as it is known', async () => {
    const { service } = setUp();
    const slow = Promise.withResolvers<Response>();
    spyOnFetch().mockImplementation(async (url) =>
      String(url).includes('slow') ? slow.promise : answer(200, { status: 'healthy', time: 5 })(),
    );
    const test = service.testAllLatencies([
      { id: 'Europe', url: 'https://fast' },
      { id: 'China', url: 'https://slow' },
    ]);
    await new Promise((resolve) => setImmediate(resolve));
    expect(service.getLatencyCache()).toMatchObject({ Europe: { status: 'ok' } });
    slow.reject(new Error('reset'));
    await test;
    expect(service.getLatencyCache()).toMatchObject({ China: { ms: null, status: 'error' } });
  });
});
