import { useMutation } from '@tanstack/react-query';
import { httpClient } from '@/shell/services/services';
import { requireUserPath } from './user-requests';

async function postEmailChange(
  step: 'request' | 'confirm',
  body: object,
): Promise<{ email?: string } | undefined> {
  const path = await requireUserPath();
  return (await httpClient.post(`${path}/change-email/${step}`, body)).data;
}

/** Errors are shown by the calling screen. */
export function useEmailChange() {
  const meta = { skipGlobalErrorHandler: true };
  const request = useMutation({ mutationFn: (body: object) => postEmailChange('request', body), meta });
  const confirmation = useMutation({ mutationFn: (body: object) => postEmailChange('confirm', body), meta });
  return {
    /** Makes the server send a verification code to the new address. */
    requestEmailChange: async (newEmail: string, authToken: string): Promise<void> => {
      await request.mutateAsync({ email: newEmail, auth_token: authToken });
    },
    /** Resolves with the account's new address. */
    confirmEmailChange: (newEmail: string, code: string) =>
      confirmation.mutateAsync({ email: newEmail, code }),
  };
}
