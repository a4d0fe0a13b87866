import axios, { AxiosError, type InternalAxiosRequestConfig } from 'axios';
import { createHttpClient } from '@/core/http/http-client';
import { AuthService } from './auth-service';
import { createMemoryAuthStorage } from './memory-auth-storage.fixture';
import { TokenManager } from './token-manager';
import { createTokenRefreshRequest } from './token-refresh';

const HOUR = 3_600_000;
const BASE_URL = 'https://qel.example/api/v1';

/** A server that knows one valid token at a time, in place of every request's transport. */
function installServer() {
  const requests: string[] = [];
  let issued = 0;
  const issueTokens = () => {
    issued += 1;
    const lifetimes = { expires_in: 3600, refresh_expires_in: 86_400 };
    return { access_token: `token-${issued}`, refresh_token: `refresh-${issued}`, ...lifetimes };
  };

  function answer(url: string, { headers, data }: InternalAxiosRequestConfig): object | undefined {
    if (url === `${BASE_URL}/login`) {
      return { user_id: 'user-1', username: 'Ada', email: 'ada@example.com', ...issueTokens() };
    }
    if (url === `${BASE_URL}/auth/refresh`) {
      return JSON.parse(data).refresh_token === `refresh-${issued}` ? issueTokens() : undefined;
    }
    return headers.Authorization === `Bearer token-${issued}` ? { unread_counts: 3 } : undefined;
  }

  axios.defaults.adapter = async (config) => {
    const url = axios.getUri(config);
    requests.push(url);
    await new Promise((resolve) => setImmediate(resolve));
    const body = answer(url, config);
    const data = JSON.stringify(body ?? { message: 'auth.token_invalid' });
    const response = { status: body ? 200 : 401, data, headers: {}, statusText: '', config };
    if (body) return response;
    throw new AxiosError('refused', AxiosError.ERR_BAD_REQUEST, config, undefined, response);
  };
  return requests;
}

it('renews a token that ran out once, and answers ten requests at once', async () => {
  const requests = installServer();
  let now = Date.now();
  const tokenManager = new TokenManager({
    storage: createMemoryAuthStorage().storage,
    refreshFn: createTokenRefreshRequest(() => BASE_URL),
    now: () => now,
  });
  const onClearAuth = jest.fn();
  const httpClient = createHttpClient({ baseURL: BASE_URL, tokenManager, onClearAuth });
  const authService = new AuthService({ httpClient, tokenManager });

  const login = await authService.login({ email: 'ada@example.com', password: 'secret' });
  expect(login).toMatchObject({ success: true });
  now += HOUR;
  const replies = await Promise.all(
    Array.from({ length: 10 }, () => httpClient.get('/events/unread-counts')),
  );

  expect(replies.map(({ data }) => data.unread_counts)).toEqual(Array(10).fill(3));
  expect(requests.filter((url) => url.endsWith('/auth/refresh'))).toHaveLength(1);
  expect(onClearAuth).not.toHaveBeenCalled();
});
