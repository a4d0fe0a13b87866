import type { FieldPath, FieldValues } from 'react-hook-form';
import { isValidEmail } from '@/domain/validation/is-valid-email';
import { useTranslation } from '@/i18n/use-translation';
import { InputItem, type InputItemProps } from '@/ui/form/input-item';

/** By default, the address is required and has to be valid. `rules` replaces both rules. */
export function EmailItem<Values extends FieldValues, Name extends FieldPath<Values>>(
  props: InputItemProps<Values, Name>,
) {
  const { t } = useTranslation();
  const field = t('common.fields.email');
  return (
    <InputItem
      placeholder={t('common.placeholders.inputField', { field })}
      inputMode="email"
      autoCapitalize="none"
      autoCorrect={false}
      autoComplete="email"
      enterKeyHint="next"
      submitBehavior="submit"
      clearable
      rules={{
        required: t('common.validation.requiredField', { field }),
        validate: (email) => isValidEmail(email) || t('common.validation.invalidEmail'),
      }}
      {...props}
    />
  );
}
