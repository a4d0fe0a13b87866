import { createContext, useContext } from 'react';
import { carryContextIntoModals } from '@/ui/modal/carried-contexts';
import type { AuthSession, AuthSessionStatus } from './auth-session';

export interface AuthSessionValue extends Pick<AuthSession, 'checkAuth' | 'logout' | 'getUserId'> {
  status: AuthSessionStatus;
  isAuthenticated: boolean;
  /** The session is being restored or ended. */
  isLoading: boolean;
}

export const AuthSessionContext = createContext<AuthSessionValue | null>(null);
carryContextIntoModals(AuthSessionContext);

/** A new value only when the status changes. */
export function useAuthSession(): AuthSessionValue {
  const session = useContext(AuthSessionContext);
  if (!session) throw new Error('useAuthSession 必须在 AuthSessionProvider 内使用');
  return session;
}
