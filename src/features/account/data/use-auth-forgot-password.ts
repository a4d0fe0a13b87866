import { httpClient } from '@/shell/services/services';
import type { RequestResult } from './request-result';
import type { NewCredentials } from './use-auth-register';
import { useSettledRequests } from './use-settled-requests';

export function useAuthForgotPassword() {
  const { isPending, settle } = useSettledRequests();

  const requestResetCode = (email: string): Promise<RequestResult> =>
    settle('REQUEST_RESET_CODE_ERROR', async () => {
      await httpClient.post('/auth/reset-password/request', { email });
    });

  const resetPassword = (credentials: NewCredentials): Promise<RequestResult> =>
    settle('RESET_PASSWORD_ERROR', async () => {
      await httpClient.post('/auth/reset-password/confirm', credentials);
    });

  return { isPending, requestResetCode, resetPassword };
}
