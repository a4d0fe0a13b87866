import { useState } from 'react';
import { useTranslation } from '@/i18n/use-translation';
import { Modal } from '@/ui/modal/modal';
import { List } from '@/ui/widgets/list';
import { ListItem } from '@/ui/widgets/list-item';
import { useAccountDeletion } from './use-account-deletion';

export function DeleteAccountItem() {
  const { t } = useTranslation();
  const [isConfirming, setIsConfirming] = useState(false);
  const deleteAccount = useAccountDeletion();
  const close = () => setIsConfirming(false);
  const confirm = () => {
    close();
    deleteAccount();
  };
  return (
    <>
      <List>
        <ListItem
          label={t('app.profile.deleteAccount')}
          labelClassName="text-error-600"
          onPress={() => setIsConfirming(true)}
        />
      </List>
      <Modal
        visible={isConfirming}
        setVisible={close}
        title={t('app.profile.deleteAccountConfirmTitle')}
        size="sm"
        body={t('app.profile.deleteAccountConfirmDesc')}
        buttons={[
          { text: t('common.buttons.cancel'), action: 'default', onPress: close },
          { text: t('app.profile.deleteAccountButton'), action: 'negative', onPress: confirm },
        ]}
      />
    </>
  );
}
