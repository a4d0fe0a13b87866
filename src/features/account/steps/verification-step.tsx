import Animated, { FadeIn } from 'react-native-reanimated';
import { useTranslation } from '@/i18n/use-translation';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { useAnnouncement } from '@/ui/kit/use-announcement';
import { MainButton } from '@/ui/widgets/main-button';
import { TextLink } from '@/ui/widgets/text-link';
import { StepBody } from './step-body';
import { useVerificationStep, type VerificationStepProps } from './use-verification-step';
import { VerificationCodeInput } from './verification-code-input';

export function VerificationStep(props: VerificationStepProps) {
  const { t } = useTranslation();
  const step = useVerificationStep(props);
  useAnnouncement(step.error);
  return (
    <StepBody
      action={
        <MainButton
          label={t('common.buttons.next')}
          isBusy={step.isVerifying}
          isDisabled={!step.isComplete}
          onPress={step.verify}
        />
      }
    >
      <Text size="md" className="mb-4 text-typography-secondary">
        {t('auth.register.step2.codeSentTo', { email: props.email })}
      </Text>
      <VerificationCodeInput
        value={step.code}
        maxLength={props.codeLength}
        error={step.error}
        inputClassName={props.inputClassName}
        onChange={step.changeCode}
        onFocus={step.clearError}
        onSubmitEditing={step.verify}
      />
      {step.error !== '' && (
        <Animated.View entering={FadeIn} aria-live="polite" className="mt-4">
          <Text size="md" className="text-center text-error-600">
            {step.error}
          </Text>
        </Animated.View>
      )}
      <Text size="sm" className="mt-4 text-center text-typography-auxiliary">
        {t('auth.register.step2.checkSpam')}
      </Text>
      <ResendLink seconds={step.secondsToResend} isResending={step.isResending} onPress={step.resend} />
    </StepBody>
  );
}

interface ResendLinkProps {
  seconds: number;
  isResending: boolean;
  onPress: () => void;
}

function ResendLink({ seconds, isResending, onPress }: ResendLinkProps) {
  const { t } = useTranslation();
  return (
    <Box className="h-12 items-center justify-center">
      {seconds > 0 ? (
        <Text size="md" className="text-typography-secondary tabular-nums">
          {t('auth.register.step2.resendIn', { seconds })}
        </Text>
      ) : (
        <TextLink
          label={t(isResending ? 'common.buttons.sending' : 'auth.register.step2.resend')}
          disabled={isResending}
          onPress={onPress}
        />
      )}
    </Box>
  );
}
