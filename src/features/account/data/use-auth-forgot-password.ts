import { httpClient } from '@/shell/services/services';
import type { RequestResult } from './request-result';
import type { NewCredentials } from './use-auth-register';
import { useRequestResults } from './use-request-results';

export function useAuthForgotPassword() {
  const { isPending, toResult } = useRequestResults();

  const requestResetCode = (email: string): Promise<RequestResult> =>
    toResult('REQUEST_RESET_CODE_ERROR', async () => {
      await httpClient.post('/auth/reset-password/request', { email });
    });

  const resetPassword = (credentials: NewCredentials): Promise<RequestResult> =>
    toResult('RESET_PASSWORD_ERROR', async () => {
      await httpClient.post('/auth/reset-password/confirm', credentials);
    });

  return { isPending, requestResetCode, resetPassword };
}
