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

/** Moves the account of the signed-in user to another address. The screen shows what fails. */
export function useEmailChange() {
  const meta = { skipGlobalErrorHandler: true };
  const request = useMutation({ mutationFn: (body: object) => postEmailChange('request', body), meta });
  const confirmation = useMutation({ mutationFn: (body: object) => postEmailChange('confirm', body), meta });
  return {
    /** The server mails a code to the new address. */
    requestEmailChange: async (newEmail: string, authToken: string): Promise<void> => {
      await request.mutateAsync({ email: newEmail, auth_token: authToken });
    },
    /** Gives the address that the account has from now on. */
    confirmEmailChange: (newEmail: string, code: string) =>
      confirmation.mutateAsync({ email: newEmail, code }),
  };
}
