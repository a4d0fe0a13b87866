import type { SimulatedRadio } from '@dev/devices/radio';
import { QueryClient } from '@tanstack/react-query';
import { AuthService } from '@/core/auth/auth-service';
import { createMemoryAuthStorage } from '@/core/auth/memory-auth-storage.fixture';
import { createTokenManager } from '@/core/auth/token-manager';
import { useDevicesStore } from '@/core/stores/devices-store';
import { BleManager } from '@/device-ops/wiring';
import { bleRadio } from '@/platform/ble';
import { AuthSession } from './auth-session';

const HOUR = 3600;

/** Creates a session with a real token manager. By default, a user is signed in. */
function createSession({ isSignedIn = true } = {}) {
  const { storage, items } = createMemoryAuthStorage(
    isSignedIn ? { expiresAt: Date.now() + 1e7 } : undefined,
  );
  const tokenManager = createTokenManager({ storage, refreshFn: () => Promise.reject(new Error('offline')) });
  const authService = new AuthService({ httpClient: { post: jest.fn() }, tokenManager });
  const queryClient = new QueryClient({ defaultOptions: { queries: { gcTime: Infinity } } });
  const session = new AuthSession({ authService, tokenManager, queryClient });
  const statuses: string[] = [];
  session.subscribe(() => statuses.push(session.getStatus()));
  const signIn = async (userId: string) => {
    await tokenManager.saveTokens('token', 'refresh', HOUR, HOUR);
    await tokenManager.saveUserId(userId);
  };
  const fillCaches = () => {
    queryClient.setQueryData(['devices'], 'rows');
    useDevicesStore.getState().addDevice({ sn: 'TD412A000001' });
  };
  const hasUserData = () =>
    queryClient.getQueryData(['devices']) !== undefined || useDevicesStore.getState().devices.length > 0;
  return {
    session,
    tokenManager,
    authService,
    queryClient,
    storage,
    items,
    statuses,
    signIn,
    fillCaches,
    hasUserData,
  };
}

async function startSession(options?: { isSignedIn: boolean }) {
  const setup = createSession(options);
  setup.session.start();
  await setup.session.checkAuth();
  setup.statuses.length = 0;
  return setup;
}

test.each([
  [true, 'authenticated'],
  [false, 'anonymous'],
])('with a stored token: %s, the session starts as "%s"', async (isSignedIn, status) => {
  expect((await startSession({ isSignedIn })).session.getStatus()).toBe(status);
});

test('signing out deletes all user data, disconnects devices and allows the next sign-in', async () => {
  const { session, signIn, statuses, items, fillCaches, hasUserData } = await startSession();
  fillCaches();
  const display = (bleRadio as unknown as SimulatedRadio).devices[0];
  await BleManager.init();
  await BleManager.connectBySn(display?.sn ?? '');
  await Promise.all([session.logout(), session.logout('accountDeleted')]);
  await new Promise(setImmediate);
  expect(statuses).toEqual(['signingOut', 'anonymous']);
  expect([items.size, hasUserData(), display?.link]).toEqual([0, false, null]);
  // `signIn` would never resolve if the sign-out still blocked the token manager's queue.
  await signIn('user-2');
  expect(session.getStatus()).toBe('authenticated');
});

test('ends the session when the credentials are cleared, without clearing them again', async () => {
  const { session, tokenManager, authService, statuses, hasUserData, fillCaches } = await startSession();
  const logout = jest.spyOn(authService, 'logout');
  fillCaches();
  await tokenManager.clearTokens();
  await session.logout();
  expect(statuses).toEqual(['signingOut', 'anonymous']);
  expect(hasUserData()).toBe(false);
  expect(logout).not.toHaveBeenCalled();
});

test('rejects when a credential cannot be deleted, but still ends the session', async () => {
  const { session, storage, hasUserData, fillCaches } = await startSession();
  fillCaches();
  storage.deleteItem.mockRejectedValue(new Error('keychain'));
  await expect(session.logout()).rejects.toThrow('keychain');
  expect([session.getStatus(), hasUserData()]).toEqual(['anonymous', false]);
});

test('ends the session even when cancelling its requests throws', async () => {
  const { session, queryClient, fillCaches, hasUserData } = await startSession();
  fillCaches();
  jest.spyOn(queryClient, 'cancelQueries').mockImplementation(() => {
    throw new Error('abort');
  });
  await expect(session.logout()).rejects.toThrow('abort');
  expect([session.getStatus(), hasUserData()]).toEqual(['anonymous', false]);
});

test('a sign-in takes precedence over a restore that is still running', async () => {
  const { session, signIn } = await startSession({ isSignedIn: false });
  const restore = session.checkAuth();
  await signIn('user-1');
  await restore;
  expect(session.getStatus()).toBe('authenticated');
});

test('a sign-out that finishes late does not affect the next user', async () => {
  const { session, tokenManager, queryClient, signIn, fillCaches, hasUserData } = await startSession();
  let letGo = () => {};
  jest.spyOn(queryClient, 'cancelQueries').mockReturnValue(new Promise((resolve) => (letGo = resolve)));
  await tokenManager.clearTokens();
  const signOut = session.logout();
  fillCaches();
  await signIn('user-2');
  expect(hasUserData()).toBe(false);

  fillCaches();
  letGo();
  await signOut;
  expect([session.getStatus(), hasUserData()]).toEqual(['authenticated', true]);
});
