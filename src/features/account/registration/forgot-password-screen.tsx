import { useTranslation } from '@/i18n/use-translation';
import { useAuthForgotPassword } from '../data/use-auth-forgot-password';
import { EmailProofScreen } from './email-proof-screen';

export function ForgotPasswordScreen() {
  const { t } = useTranslation();
  const { requestResetCode, resetPassword } = useAuthForgotPassword();
  return (
    <EmailProofScreen
      titles={[
        t('auth.forgotPassword.step1.title'),
        t('auth.forgotPassword.step2.title'),
        t('auth.forgotPassword.step3.title'),
      ]}
      loginQuestion={t('auth.forgotPassword.rememberPassword')}
      emailStep={{ showPrivacyCheckbox: false }}
      submitButtonText={t('auth.forgotPassword.resetPassword')}
      requestCode={requestResetCode}
      setPassword={resetPassword}
    />
  );
}
