import { useTranslation } from '@/i18n/use-translation';
import { Box } from '@/ui/kit/box';
import { DoublePressGuard } from '@/ui/widgets/double-press-guard';
import { Header } from '@/ui/widgets/header';
import { formErrorBottomOffset, KeyboardAwareScrollView } from '@/ui/widgets/keyboard-aware-scroll-view';
import { useFooterStyle } from '@/ui/widgets/use-footer-style';
import { NewEmailStep } from '../steps/new-email-step';
import { PasswordVerifyStep } from '../steps/password-verify-step';
import { VerificationStep } from '../steps/verification-step';
import { useChangeEmail } from './use-change-email';

const titles = [
  'auth.changeEmail.step1.title',
  'auth.changeEmail.step2.title',
  'auth.changeEmail.step3.title',
] as const;

export function ChangeEmailPage() {
  const { t } = useTranslation();
  const { currentStep, prevStep, password, newEmail, confirmCode } = useChangeEmail();
  const steps = [
    <PasswordVerifyStep
      key="password"
      form={password.form}
      currentEmail={password.currentEmail}
      isSubmitting={password.isSubmitting}
      onSubmit={password.submit}
    />,
    <NewEmailStep
      key="email"
      form={newEmail.form}
      isSubmitting={newEmail.isSubmitting}
      onSubmit={newEmail.submit}
    />,
    <VerificationStep
      key="code"
      email={newEmail.email}
      onVerify={confirmCode}
      // The app leaves this page automatically when the session ends.
      onNext={() => {}}
      onResend={newEmail.resend}
    />,
  ];
  return (
    <DoublePressGuard step={String(currentStep)}>
      <Box className="flex-1 bg-base-bg">
        <Header title={t(titles[currentStep] ?? titles[0])} onBack={currentStep > 0 ? prevStep : undefined} />
        <KeyboardAwareScrollView
          className="flex-1"
          contentContainerClassName="grow"
          bottomOffset={formErrorBottomOffset}
        >
          <Box className="grow px-4 pt-4" style={useFooterStyle()}>
            {steps[currentStep]}
          </Box>
        </KeyboardAwareScrollView>
      </Box>
    </DoublePressGuard>
  );
}
