import { createContext, useContext } from 'react';
import { carryContextIntoModals } from '@/ui/modal/carried-contexts';
import type { AuthSession, AuthSessionStatus } from './auth-session';

export interface AuthSessionValue extends Pick<AuthSession, 'checkAuth' | 'logout' | 'getUserId'> {
  status: AuthSessionStatus;
  isAuthenticated: boolean;
  /** True while the session is being restored or ended. */
  isLoading: boolean;
}

export const AuthSessionContext = createContext<AuthSessionValue | null>(null);
carryContextIntoModals(AuthSessionContext);

/** The returned object only changes when the status does. */
export function useAuthSession(): AuthSessionValue {
  const session = useContext(AuthSessionContext);
  if (!session) throw new Error('useAuthSession 必须在 AuthSessionProvider 内使用');
  return session;
}
