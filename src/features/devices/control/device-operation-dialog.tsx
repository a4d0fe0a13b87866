import { useTranslation } from '@/i18n/use-translation';
import { ConfirmDialog } from '@/ui/dialogs/confirm-dialog';
import { type DeviceOperation, deviceOperations } from './device-operations';

interface DeviceOperationDialogProps {
  /** Undefined while the dialog is closed. */
  operation?: DeviceOperation;
  isOperating: boolean;
  onCancel: () => void;
  onConfirm: () => void;
}

export function DeviceOperationDialog({
  operation,
  isOperating,
  onCancel,
  onConfirm,
}: DeviceOperationDialogProps) {
  const { t } = useTranslation();
  const card = operation && deviceOperations[operation];
  return (
    <ConfirmDialog
      visible={card !== undefined}
      title={card && t(card.title)}
      body={card && t(card.message)}
      confirmAction={card?.confirmAction}
      isBusy={isOperating}
      canCloseWhileBusy
      onConfirm={onConfirm}
      onClose={onCancel}
    />
  );
}
