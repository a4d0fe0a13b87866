import type { TextInputProps } from 'react-native';
import { useTranslation } from '@/i18n/use-translation';
import { CodeEntry } from '@/ui/form/code-entry';

interface VerificationCodeInputProps
  extends Pick<TextInputProps, 'autoFocus' | 'testID' | 'onFocus' | 'onBlur' | 'onSubmitEditing'> {
  value: string;
  onChange: (value: string) => void;
  maxLength?: number;
  /** While set, a complete code is marked as invalid. */
  error?: string;
  inputClassName?: string;
}

const keepLettersAndDigits = (text: string) => text.replace(/[^A-Za-z0-9]/g, '');

export function VerificationCodeInput({
  value,
  maxLength = 6,
  error,
  inputClassName,
  ...input
}: VerificationCodeInputProps) {
  const { t } = useTranslation();
  return (
    <CodeEntry
      {...input}
      label={t('common.fields.verificationCode')}
      value={value}
      length={maxLength}
      isInvalid={Boolean(error) && value.length >= maxLength}
      clean={keepLettersAndDigits}
      cellClassName={inputClassName}
    />
  );
}
