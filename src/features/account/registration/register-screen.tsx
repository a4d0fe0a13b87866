import { useState } from 'react';
import { useTranslation } from '@/i18n/use-translation';
import { unwrapResult } from '../data/request-result';
import { useAuthRegister } from '../data/use-auth-register';
import { ServerInUse } from '../server/server-in-use';
import { EmailProofScreen } from './email-proof-screen';

export function RegisterScreen() {
  const { t } = useTranslation();
  const { checkEmail, requestRegister, register } = useAuthRegister();
  const [agreePrivacy, setAgreePrivacy] = useState(false);

  const validateEmail = async (email: string): Promise<boolean> => {
    const available = unwrapResult(await checkEmail(email))?.available;
    if (typeof available !== 'boolean') throw new Error(t('error.unknownError'));
    return available;
  };
  return (
    <EmailProofScreen
      titles={[
        t('auth.register.step1.title'),
        t('auth.register.step2.title'),
        t('auth.register.step3.title'),
      ]}
      loginQuestion={t('auth.register.haveAccount')}
      corner={<ServerInUse />}
      emailStep={{
        agreePrivacy,
        onAgreePrivacyChange: setAgreePrivacy,
        onValidateEmail: validateEmail,
      }}
      requestCode={requestRegister}
      setPassword={register}
    />
  );
}
