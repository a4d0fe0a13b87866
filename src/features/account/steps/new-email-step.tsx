import type { UseFormReturn } from 'react-hook-form';
import { useTranslation } from '@/i18n/use-translation';
import { Text } from '@/ui/kit/text';
import { MainButton } from '@/ui/widgets/main-button';
import { EmailItem } from '../email-item';
import { StepBody } from './step-body';

interface NewEmailStepProps {
  form: UseFormReturn<{ email: string }>;
  isSubmitting: boolean;
  onSubmit: (values: { email: string }) => void;
  inputClassName?: string;
}

export function NewEmailStep({ form, isSubmitting, onSubmit, inputClassName }: NewEmailStepProps) {
  const { t } = useTranslation();
  const submit = () => void form.handleSubmit(onSubmit)();
  return (
    <StepBody action={<MainButton label={t('common.buttons.next')} isBusy={isSubmitting} onPress={submit} />}>
      <Text size="md" className="mb-4 text-typography-secondary">
        {t('auth.changeEmail.step2.description')}
      </Text>
      <EmailItem
        control={form.control}
        name="email"
        placeholder={t('common.placeholders.inputField', { field: t('auth.changeEmail.fields.newEmail') })}
        inputClassName={inputClassName}
        onSubmitEditing={submit}
      />
    </StepBody>
  );
}
