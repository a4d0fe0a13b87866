import type { AuthSessionStatus } from '../session/auth-session';

export type AuthRouteResult =
  { type: 'pending' } | { type: 'redirect'; href: '/(auth)/login' | '/(tabs)' } | { type: 'render' };

const SIGN_IN_GROUP = '(auth)';
const PUBLIC_SEGMENTS = [SIGN_IN_GROUP, 'diagnostics'];

/** Redirects signed-out users to the sign-in page, and signed-in users away from it. */
export function resolveAuthRoute(status: AuthSessionStatus, firstSegment?: string): AuthRouteResult {
  if (status === 'restoring') return { type: 'pending' };
  if (status === 'authenticated') {
    return firstSegment === SIGN_IN_GROUP ? { type: 'redirect', href: '/(tabs)' } : { type: 'render' };
  }
  const isPublic = firstSegment !== undefined && PUBLIC_SEGMENTS.includes(firstSegment);
  return isPublic ? { type: 'render' } : { type: 'redirect', href: '/(auth)/login' };
}
