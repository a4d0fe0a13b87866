import '../http/phone-network.fixture';
import { type QelServer, startQelServer } from '@dev/server/server';
import { DEMO_USER } from '@dev/server/world';
import { createErrorTranslator } from '@/i18n/error-translator';
import { createHttpClient } from '../http/http-client';
import { AuthService } from './auth-service';
import { createMemoryAuthStorage } from './memory-auth-storage.fixture';
import { TokenManager } from './token-manager';
import { createTokenRefreshRequest } from './token-refresh';

const HOUR = 3_600_000;
const EVENTS = '/events/unread-counts';

let server: QelServer;
let now: number;

beforeEach(async () => {
  server = await startQelServer({ devices: 0 });
  now = Date.now();
});
afterEach(() => server.close());

async function signIn() {
  const baseURL = `http://localhost:${server.port}/api/v1`;
  const tokenManager = new TokenManager({
    storage: createMemoryAuthStorage().storage,
    refreshFn: createTokenRefreshRequest(() => baseURL),
    now: () => now,
  });
  const httpClient = createHttpClient({
    baseURL,
    tokenManager,
    onClearAuth: (sentWith) => tokenManager.clearTokens(sentWith),
    errorTranslator: createErrorTranslator(),
  });
  const authService = new AuthService({ httpClient, tokenManager });
  const { email, password } = DEMO_USER;
  expect(await authService.login({ email, password })).toMatchObject({ success: true });
  return { httpClient, authService };
}

it('refreshes an expired token once for ten parallel requests, and signs out when the session is revoked', async () => {
  const { httpClient, authService } = await signIn();
  server.world.sessions.expire();
  now += HOUR;
  const replies = await Promise.all(Array.from({ length: 10 }, () => httpClient.get(EVENTS)));
  expect(replies.map(({ data }) => data)).toEqual(Array(10).fill({ unread_counts: 0 }));
  expect(server.world.sessions.refreshes).toBe(1);

  server.world.sessions.revoke();
  await expect(httpClient.get(EVENTS)).rejects.toMatchObject({ statusCode: 401, _handled: true });
  expect(await authService.isAuthenticated()).toBe(false);
});

it('reports the kind of network error, and stays signed in', async () => {
  const { httpClient, authService } = await signIn();
  const getMessage = (options?: { timeout: number }) =>
    httpClient.get(EVENTS, options).catch(({ message }) => message);

  server.world.faults.drop = true;
  expect(await getMessage()).toBe('Network error, please try again later');
  server.world.faults.delay = 200;
  expect(await getMessage({ timeout: 50 })).toBe('Request timeout');
  await server.close();
  expect(await getMessage()).toMatch(/^Unable to connect to the server/);
  now += HOUR;
  expect(await getMessage()).toMatch(/^Unable to connect to the server/);
  expect(await authService.isAuthenticated()).toBe(true);
});

it('rejects a request with the error of the failed token refresh, and stays signed in', async () => {
  const { httpClient, authService } = await signIn();
  now += HOUR;
  server.world.faults.fail = { path: '/auth/refresh', status: 503, message: 'down for an hour', times: 1 };
  await expect(httpClient.get(EVENTS)).rejects.toMatchObject({
    statusCode: 503,
    message: 'down for an hour',
  });
  expect((await httpClient.get(EVENTS)).status).toBe(200);
  expect(await authService.isAuthenticated()).toBe(true);
});
