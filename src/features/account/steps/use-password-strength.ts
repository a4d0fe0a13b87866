import { useMemo } from 'react';
import { checkPasswordPolicy } from '@/domain/validation/password-policy';
import { useTranslation } from '@/i18n/use-translation';

export const usePasswordPolicy = (password: string) =>
  useMemo(() => checkPasswordPolicy(password), [password]);

const labels = [
  undefined,
  'auth.password.strength.weakPassword',
  'auth.password.strength.goodPassword',
  'auth.password.strength.strongPassword',
] as const;

export function usePasswordStrength(password: string) {
  const { t } = useTranslation();
  const policy = usePasswordPolicy(password);
  const label = labels[policy.score];
  return { ...policy, label: label ? t(label) : '' };
}
