import { useQueryClient } from '@tanstack/react-query';
import { reloadAppAsync } from 'expo';
import { type ReactNode, useEffect, useMemo, useState, useSyncExternalStore } from 'react';
import { authService, tokenManager } from '../services/services';
import { AuthSession } from './auth-session';
import { AuthSessionContext, type AuthSessionValue } from './use-auth-session';

// Fast Refresh keeps the session, but replaces the services that it was created with: reload the app instead.
const { hot } = module as { hot?: { dispose: (callback: () => void) => void } };
hot?.dispose(() => void reloadAppAsync());

export function AuthSessionProvider({ children }: { children: ReactNode }) {
  const queryClient = useQueryClient();
  const [session] = useState(() => new AuthSession({ authService, tokenManager, queryClient }));
  useEffect(() => session.start(), [session]);

  const status = useSyncExternalStore(session.subscribe, session.getStatus);
  const value = useMemo<AuthSessionValue>(
    () => ({
      status,
      isAuthenticated: status === 'authenticated',
      isLoading: status === 'restoring' || status === 'signingOut',
      checkAuth: session.checkAuth,
      logout: session.logout,
      getUserId: session.getUserId,
    }),
    [session, status],
  );
  return <AuthSessionContext value={value}>{children}</AuthSessionContext>;
}
