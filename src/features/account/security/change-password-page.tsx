import { PASSWORD_MAX_LENGTH } from '@/domain/validation/input-limits';
import { useTranslation } from '@/i18n/use-translation';
import { PasswordInputItem } from '@/ui/form/password-input-item';
import { Box } from '@/ui/kit/box';
import { Header } from '@/ui/widgets/header';
import { KeyboardAwareScrollView } from '@/ui/widgets/keyboard-aware-scroll-view';
import { MainButton } from '@/ui/widgets/main-button';
import { useFooterStyle } from '@/ui/widgets/use-footer-style';
import { PasswordStrengthMeter, passwordStrengthBottomOffset } from '../steps/password-strength-meter';
import { useChangePassword } from './use-change-password';

export function ChangePasswordPage() {
  const { t } = useTranslation();
  const { control, newPassword, newPasswordInput, isSubmitting, canSubmit, submit } = useChangePassword();
  const describeField = (label: string) => ({
    label,
    placeholder: t('common.placeholders.inputField', { field: label }),
    rules: { required: t('common.validation.requiredField', { field: label }) },
  });
  return (
    <Box className="flex-1 bg-base-bg">
      <Header title={t('auth.changePassword.title')} />
      <KeyboardAwareScrollView className="flex-1" bottomOffset={passwordStrengthBottomOffset}>
        <Box className="px-4 pb-4">
          <PasswordInputItem
            control={control}
            name="oldPassword"
            {...describeField(t('auth.changePassword.fields.oldPassword'))}
            autoComplete="current-password"
            submitBehavior="submit"
            onSubmitEditing={() => newPasswordInput.current?.focus()}
          />
          <PasswordInputItem
            control={control}
            name="newPassword"
            {...describeField(t('auth.changePassword.fields.newPassword'))}
            inputRef={newPasswordInput}
            autoComplete="new-password"
            enterKeyHint="go"
            submitBehavior="submit"
            maxLength={PASSWORD_MAX_LENGTH}
            onSubmitEditing={submit}
          />
          {newPassword !== '' && (
            <PasswordStrengthMeter password={newPassword} defaultStrengthBg="bg-gray-400" />
          )}
        </Box>
      </KeyboardAwareScrollView>
      <Box className="px-4 pt-3" style={useFooterStyle()}>
        <MainButton
          label={t('common.buttons.save')}
          isBusy={isSubmitting}
          isDisabled={!canSubmit}
          onPress={submit}
        />
      </Box>
    </Box>
  );
}
