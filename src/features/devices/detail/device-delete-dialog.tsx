import { useTranslation } from '@/i18n/use-translation';
import { Modal } from '@/ui/modal/modal';
import { useDeleteDevice } from './use-delete-device';

interface DeviceDeleteDialogProps {
  deviceId: string;
  visible: boolean;
  setVisible: (visible: boolean) => void;
}

export function DeviceDeleteDialog({ deviceId, visible, setVisible }: DeviceDeleteDialogProps) {
  const { t } = useTranslation();
  const close = () => setVisible(false);
  const { deleteDevice, isDeleting } = useDeleteDevice(deviceId, close);
  return (
    <Modal
      visible={visible}
      setVisible={setVisible}
      canClose={!isDeleting}
      size="sm"
      title={t('device.control.deleteDesc')}
      body={t('device.control.deleteConfirmMessage')}
      buttons={[
        { text: t('common.buttons.cancel'), action: 'default', disabled: isDeleting, onPress: close },
        {
          text: t('common.buttons.confirm'),
          action: 'positive',
          loading: isDeleting,
          onPress: () => void deleteDevice(),
        },
      ]}
    />
  );
}
