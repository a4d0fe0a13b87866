import { createErrorTranslator } from '@/i18n/error-translator';
import { REFRESH_TOKEN_KEY, TOKEN_KEY, USER_ID_KEY } from './auth-constants';
import { AuthService } from './auth-service';
import { validateLoginResponse } from './login-response';
import { createMemoryAuthStorage } from './memory-auth-storage.fixture';
import { TokenManager } from './token-manager';

const LOGIN = {
  user_id: 'user-2',
  username: 'Ada',
  email: 'ada@example.com',
  access_token: 'token',
  refresh_token: 'refresh',
  expires_in: 3600,
  refresh_expires_in: 7200,
  role: 'installer',
};

const CREDENTIALS = { email: 'ada@example.com', password: 'secret' };

function setUp() {
  const { items, storage } = createMemoryAuthStorage();
  const tokenManager = new TokenManager({ storage, refreshFn: jest.fn() });
  const post = jest.fn(async () => ({ data: LOGIN as unknown, status: 200, headers: {} }));
  const httpClient = { post } as unknown as ConstructorParameters<typeof AuthService>[0]['httpClient'];
  const service = new AuthService({ httpClient, tokenManager, errorTranslator: createErrorTranslator() });
  return { items, storage, tokenManager, post, service };
}

it('stores the tokens before notifying user id listeners, and deletes them on sign-out', async () => {
  const { items, tokenManager, post, service } = setUp();
  const heard: unknown[] = [];
  tokenManager.subscribeUserIdChange((userId) => heard.push([userId, items.get(TOKEN_KEY)]));
  expect(await service.login(CREDENTIALS)).toEqual({ success: true, data: LOGIN });
  expect(post).toHaveBeenCalledWith('/login', CREDENTIALS);
  expect(heard).toEqual([['user-2', 'token']]);
  expect(await service.getUserId()).toBe('user-2');

  await service.logout();
  expect(items.size).toBe(0);
});

it('returns the reason for a failed sign-in', async () => {
  const { items, post, service } = setUp();
  post.mockRejectedValueOnce({
    statusCode: 401,
    originalMessage: 'auth.wrong_password',
    message: 'Wrong password',
  });
  expect(await service.login(CREDENTIALS)).toEqual({
    success: false,
    error: { name: 'auth.wrong_password', message: 'Wrong password' },
  });
  post.mockResolvedValueOnce({ data: '<html>Welcome to this hotel</html>', status: 200, headers: {} });
  expect(await service.login(CREDENTIALS)).toEqual({
    success: false,
    error: {
      name: 'auth.invalid_response',
      message: 'Invalid server response. Check the server address and try again.',
    },
  });
  expect(items.size).toBe(0);
});

it.each([USER_ID_KEY, REFRESH_TOKEN_KEY])(
  'deletes the other credentials when %s cannot be stored',
  async (failingKey) => {
    const { items, storage, service } = setUp();
    storage.setItem.mockImplementation(async (key, value) => {
      if (key === failingKey) throw new Error('store is full');
      // This write ends after the failed one. It must not restore a credential after the clean-up.
      await new Promise((resolve) => setTimeout(resolve, 5));
      items.set(key, value);
    });
    expect(await service.login(CREDENTIALS)).toEqual({ success: false, error: { message: 'store is full' } });
    await new Promise((resolve) => setTimeout(resolve, 10));
    expect(await service.isAuthenticated()).toBe(false);
  },
);

it.each([USER_ID_KEY, TOKEN_KEY])(
  'deletes the credentials when the sign-in is aborted while %s is being stored',
  async (key) => {
    const { items, storage, tokenManager, service } = setUp();
    const abort = new AbortController();
    storage.setItem.mockImplementation(async (name, value) => {
      items.set(name, value);
      if (name === key) abort.abort();
    });
    const users: unknown[] = [];
    tokenManager.subscribeUserIdChange((userId) => users.push(userId));
    expect(await service.login(CREDENTIALS, abort.signal)).toMatchObject({ success: false });
    expect(items.size).toBe(0);
    expect(users.at(-1)).toBeNull();
  },
);

it.each([
  [[], 'array', [], Object.keys(LOGIN).slice(0, 7)],
  [null, 'null', [], Object.keys(LOGIN).slice(0, 7)],
  [
    { ...LOGIN, username: ' ', expires_in: 0, user_id: 7 },
    'object',
    Object.keys(LOGIN).sort(),
    ['user_id', 'username', 'expires_in'],
  ],
])(
  'lists the missing and invalid fields of a login response (case %#)',
  (data, dataType, dataKeys, invalidFields) => {
    expect(validateLoginResponse(data)).toEqual({ valid: false, dataType, dataKeys, invalidFields });
  },
);
