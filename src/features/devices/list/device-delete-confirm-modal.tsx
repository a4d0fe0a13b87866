import { useTranslation } from '@/i18n/use-translation';
import { BatchDeleteConfirmModal } from '@/ui/selection/batch-delete-confirm-modal';

interface DeviceDeleteConfirmModalProps {
  open: boolean;
  count: number;
  loading?: boolean;
  onClose: () => void;
  onConfirm: () => void;
}

export function DeviceDeleteConfirmModal({ count, ...sheet }: DeviceDeleteConfirmModalProps) {
  const { t } = useTranslation();
  return (
    <BatchDeleteConfirmModal
      {...sheet}
      title={t('common.buttons.delete')}
      body={t('device.messages.deleteDevicesConfirm')}
      confirmLabel={t('device.batch.delete', { count })}
    />
  );
}
