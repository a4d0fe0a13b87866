import { useTranslation } from '@/i18n/use-translation';
import { Modal } from '@/ui/modal/modal';

interface LocalStartDialogProps {
  visible: boolean;
  setVisible: (visible: boolean) => void;
  onConfirm: () => void;
}

/** Needed because the app can't check whether a picked file is made for this device. */
export function LocalStartDialog({ visible, setVisible, onConfirm }: LocalStartDialogProps) {
  const { t } = useTranslation();
  const close = () => setVisible(false);
  return (
    <Modal
      visible={visible}
      setVisible={setVisible}
      size="sm"
      title={t('device.upgrade.local.confirmTitle')}
      body={t('device.upgrade.local.confirmMessage')}
      buttons={[
        { text: t('common.buttons.cancel'), action: 'default', onPress: close },
        {
          text: t('device.upgrade.actions.startLocalUpgrade'),
          action: 'positive',
          onPress: () => {
            close();
            onConfirm();
          },
        },
      ]}
    />
  );
}
