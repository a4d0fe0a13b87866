export { useAuthSession as useAuth } from '@/shell/session/use-auth-session';
