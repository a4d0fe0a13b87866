import { useAuthSession } from '@/shell/session/use-auth-session';

export const useAuth = useAuthSession;
