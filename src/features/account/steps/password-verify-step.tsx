import type { UseFormReturn } from 'react-hook-form';
import { useTranslation } from '@/i18n/use-translation';
import { PasswordInputItem } from '@/ui/form/password-input-item';
import { Text } from '@/ui/kit/text';
import { MainButton } from '@/ui/widgets/main-button';
import { StepBody } from './step-body';

interface PasswordVerifyStepProps {
  form: UseFormReturn<{ password: string }>;
  currentEmail?: string;
  isSubmitting: boolean;
  onSubmit: (values: { password: string }) => void;
  inputClassName?: string;
}

export function PasswordVerifyStep({
  form,
  currentEmail,
  isSubmitting,
  onSubmit,
  inputClassName,
}: PasswordVerifyStepProps) {
  const { t } = useTranslation();
  const field = t('common.fields.password');
  const submit = () => void form.handleSubmit(onSubmit)();
  return (
    <StepBody action={<MainButton label={t('common.buttons.next')} isBusy={isSubmitting} onPress={submit} />}>
      {currentEmail ? <Text className="mb-1 font-medium">{currentEmail}</Text> : null}
      <Text size="md" className="mb-4 text-typography-secondary">
        {t('auth.changeEmail.step1.description')}
      </Text>
      <PasswordInputItem
        control={form.control}
        name="password"
        rules={{ required: t('common.validation.requiredField', { field }) }}
        placeholder={t('common.placeholders.inputField', { field })}
        autoComplete="current-password"
        submitBehavior="submit"
        inputClassName={inputClassName}
        onSubmitEditing={submit}
      />
    </StepBody>
  );
}
