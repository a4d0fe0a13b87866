import type { DeviceResource } from '@/domain/device/device-resource';
import { useTranslation } from '@/i18n/use-translation';
import { ConfirmDialog } from '@/ui/dialogs/confirm-dialog';

interface ApplyConfirmDialogProps {
  /** Empty while the dialog is closed. */
  devices: readonly DeviceResource[];
  onConfirm: () => void;
  onClose: () => void;
}

export function ApplyConfirmDialog({ devices, onConfirm, onClose }: ApplyConfirmDialogProps) {
  const { t } = useTranslation();
  const deviceName = devices[0]?.name || t('device.status.unknown');
  const count = devices.length - 1;
  return (
    <ConfirmDialog
      visible={devices.length > 0}
      title={t('template.apply.readyTitle')}
      body={
        count > 0
          ? t('template.apply.confirmMultiple', { deviceName, count })
          : t('template.apply.confirmSingle', { deviceName })
      }
      confirmText={t('common.buttons.apply')}
      onConfirm={onConfirm}
      onClose={onClose}
    />
  );
}
