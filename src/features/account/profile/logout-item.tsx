import { useExtendedLogger } from '@/core/log/use-extended-logger';
import { useTranslation } from '@/i18n/use-translation';
import { useToast } from '@/ui/feedback/use-toast';
import { MyIcon } from '@/ui/icons/my-icon';
import { useAuth } from '../use-auth';
import { ConfirmedItem } from './confirmed-item';

/** Signs the user out, once they have confirmed it. */
export function LogoutItem() {
  const log = useExtendedLogger('ProfilePage');
  const { t } = useTranslation();
  const toast = useToast();
  const { logout } = useAuth();

  const confirm = () => {
    // The session has ended all the same, until the next start.
    logout().catch((error) => {
      log.error('failed to clear the stored credentials', error);
      toast.error(t('auth.logout.loginKept'));
    });
  };
  return (
    <ConfirmedItem
      label={t('auth.logout.button')}
      icon={<MyIcon name="logout-right" size="xl" />}
      arrow
      title={t('auth.logout.button')}
      question={t('auth.logout.confirmTitle')}
      confirmText={t('common.buttons.confirm')}
      action="primary"
      onConfirm={confirm}
    />
  );
}
