import { useTranslation } from '@/i18n/use-translation';
import { ConfirmedItem } from './confirmed-item';
import { useAccountDeletion } from './use-account-deletion';

export function DeleteAccountItem() {
  const { t } = useTranslation();
  return (
    <ConfirmedItem
      label={t('app.profile.deleteAccount')}
      labelClassName="text-error-600"
      title={t('app.profile.deleteAccountConfirmTitle')}
      question={t('app.profile.deleteAccountConfirmDesc')}
      confirmText={t('app.profile.deleteAccountButton')}
      action="negative"
      onConfirm={useAccountDeletion()}
    />
  );
}
