import { useMutation } from '@tanstack/react-query';
import { httpClient } from '@/shell/services/services';
import { requireUserPath } from './user-requests';

interface PasswordChange {
  oldPassword: string;
  newPassword: string;
}

async function putPassword({ oldPassword, newPassword }: PasswordChange): Promise<void> {
  const path = await requireUserPath();
  await httpClient.put(`${path}/password`, { old_password: oldPassword, new_password: newPassword });
}

interface Credentials {
  email: string;
  password: string;
}

export interface CredentialsCheck {
  verified?: boolean;
  /** Proves in later requests that the user knows the password. Only valid for a short time. */
  authToken?: string;
}

async function postCredentials({ email, password }: Credentials): Promise<CredentialsCheck> {
  const path = await requireUserPath();
  if (!email) throw new Error('User not authenticated');
  const { data } = await httpClient.post(`${path}/verify-credentials`, { email, password });
  return { verified: data?.verified, authToken: data?.auth_token };
}

export function useUserSecurity() {
  const passwordChange = useMutation({ mutationFn: putPassword, meta: { skipGlobalErrorHandler: true } });
  const credentialsCheck = useMutation({ mutationFn: postCredentials });
  return {
    updatePassword: (oldPassword: string, newPassword: string) =>
      passwordChange.mutateAsync({ oldPassword, newPassword }),
    verifyCredentials: (email: string, password: string) => credentialsCheck.mutateAsync({ email, password }),
  };
}
