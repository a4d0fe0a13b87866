import { useTranslation } from '@/i18n/use-translation';
import { ConfirmDialog } from '@/ui/dialogs/confirm-dialog';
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
    <ConfirmDialog
      visible={visible}
      title={t('device.control.deleteDesc')}
      body={t('device.control.deleteConfirmMessage')}
      confirmAction="positive"
      isBusy={isDeleting}
      onConfirm={() => void deleteDevice()}
      onClose={close}
    />
  );
}
