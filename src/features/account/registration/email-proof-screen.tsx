import type { ReactNode } from 'react';
import { useStore } from 'zustand';
import { serverConfigService } from '@/core/server/server-config-service';
import { httpsToHttp } from '@/core/server/server-url';
import { DoublePressGuard } from '@/ui/widgets/double-press-guard';
import { EmailStep } from '../steps/email-step';
import { PasswordStep } from '../steps/password-step';
import { passwordStrengthBottomOffset } from '../steps/password-strength-meter';
import type { EmailStepProps } from '../steps/use-email-step';
import { VerificationStep } from '../steps/verification-step';
import { StepsScreen } from './steps-screen';
import { type EmailProofOptions, useEmailProof } from './use-email-proof';

interface EmailProofScreenProps extends EmailProofOptions {
  /** One for each step. */
  titles: readonly string[];
  loginQuestion: string;
  emailStep: Pick<
    EmailStepProps,
    'agreePrivacy' | 'showPrivacyCheckbox' | 'onAgreePrivacyChange' | 'onValidateEmail'
  >;
  /** Shown in the top right corner of the first step. */
  corner?: ReactNode;
  submitButtonText?: string;
}

/** Asks for an email address, the code sent to it, and a new password. */
export function EmailProofScreen({
  titles,
  loginQuestion,
  emailStep,
  corner,
  submitButtonText,
  ...requests
}: EmailProofScreenProps) {
  const proof = useEmailProof(requests);
  const { currentStep, email } = proof;
  const serverUrl = useStore(serverConfigService.getStore(), ({ url }) => url);
  const steps = [
    <EmailStep
      // Email checks are only valid for one server, so another server remounts the step. http and https count as one.
      key={`email at ${httpsToHttp(serverUrl)}`}
      {...emailStep}
      email={email}
      onEmailChange={proof.changeEmail}
      onBegin={proof.findServer}
      onSendCode={proof.sendCode}
      onNext={proof.nextStep}
    />,
    <VerificationStep
      key="code"
      email={email}
      onVerify={proof.verifyCode}
      onNext={proof.acceptCode}
      onResend={() => proof.sendCode(email)}
    />,
    <PasswordStep
      key="password"
      submitButtonText={submitButtonText}
      onSubmit={proof.submitPassword}
      // The app leaves this screen automatically when the user is signed in.
      onComplete={() => {}}
    />,
  ];
  return (
    <DoublePressGuard step={String(currentStep)}>
      <StepsScreen
        title={titles[currentStep] ?? ''}
        onBack={currentStep > 0 ? proof.prevStep : undefined}
        bottomOffset={currentStep === 2 ? passwordStrengthBottomOffset : undefined}
        corner={currentStep === 0 && corner}
        loginQuestion={loginQuestion}
      >
        {steps[currentStep]}
      </StepsScreen>
    </DoublePressGuard>
  );
}
