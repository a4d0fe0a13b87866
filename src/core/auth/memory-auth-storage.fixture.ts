import {
  REFRESH_TOKEN_EXPIRES_AT_KEY,
  REFRESH_TOKEN_KEY,
  TOKEN_EXPIRES_AT_KEY,
  TOKEN_KEY,
  USER_ID_KEY,
} from './auth-constants';
import type { AuthStorage } from './stored-credentials';

interface SignIn {
  expiresAt: number;
  refreshExpiresAt?: number;
}

export function createMemoryAuthStorage(signIn?: SignIn) {
  const items = new Map<string, string>();
  if (signIn) {
    items.set(TOKEN_KEY, 'old-token');
    items.set(REFRESH_TOKEN_KEY, 'old-refresh');
    items.set(TOKEN_EXPIRES_AT_KEY, String(signIn.expiresAt));
    items.set(REFRESH_TOKEN_EXPIRES_AT_KEY, String(signIn.refreshExpiresAt ?? signIn.expiresAt + 86_400_000));
    items.set(USER_ID_KEY, 'user-1');
  }
  const storage = {
    getItem: jest.fn(async (key: string) => items.get(key) ?? null),
    setItem: jest.fn(async (key: string, value: string) => void items.set(key, value)),
    deleteItem: jest.fn(async (key: string) => void items.delete(key)),
  } satisfies AuthStorage;
  return { items, storage };
}
