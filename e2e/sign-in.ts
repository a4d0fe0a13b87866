import type { BrowserContext, Page } from 'playwright-core';
import type { QelServer } from '../dev/server/server.ts';
import { DEMO_USER } from '../dev/server/world.ts';
import {
  REFRESH_TOKEN_EXPIRES_AT_KEY,
  REFRESH_TOKEN_KEY,
  TOKEN_EXPIRES_AT_KEY,
  TOKEN_KEY,
  USER_ID_KEY,
} from '../src/core/auth/auth-constants.ts';

const STORAGE_PREFIX = 'keychain/vorq-qel-secure-storage-v2/';

export async function signIn(page: Page): Promise<void> {
  await page.getByPlaceholder(/Email|邮箱/).fill(DEMO_USER.email);
  await page.getByPlaceholder(/Password|密码/).fill(DEMO_USER.password);
  await page.getByRole('checkbox').click();
  await page.getByRole('button', { name: /^(Login|登录)$/ }).click();
}

/** Stores a session before the app first loads. A reload doesn't restore it after the user has signed out. */
export async function restoreSession(context: BrowserContext, { world }: QelServer): Promise<void> {
  const session = world.sessions.open(DEMO_USER.user_id);
  const expiry = (lifetimeS: number) => String(Date.now() + lifetimeS * 1000);
  const credentials = {
    [TOKEN_KEY]: session.access_token,
    [REFRESH_TOKEN_KEY]: session.refresh_token,
    [TOKEN_EXPIRES_AT_KEY]: expiry(session.expires_in),
    [REFRESH_TOKEN_EXPIRES_AT_KEY]: expiry(session.refresh_expires_in),
    [USER_ID_KEY]: DEMO_USER.user_id,
  };
  const items = Object.entries(credentials).map(([key, value]) => [STORAGE_PREFIX + key, value] as const);
  await context.addInitScript((stored) => {
    if (sessionStorage.getItem('was here')) return;
    sessionStorage.setItem('was here', 'yes');
    for (const [key, value] of stored) sessionStorage.setItem(key, value);
  }, items);
}
