/** How screens read and end the session of whoever is signed in. */
export { useAuthSession as useAuth } from '@/shell/session/use-auth-session';
