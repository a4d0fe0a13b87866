import { useTranslation } from '@/i18n/use-translation';
import { Modal } from '@/ui/modal/modal';
import { type DeviceOperation, deviceOperations } from './device-operations';

interface DeviceOperationDialogProps {
  /** Without one the dialog is closed. */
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
    <Modal
      visible={card !== undefined}
      setVisible={onCancel}
      size="sm"
      title={card && t(card.title)}
      body={card && t(card.message)}
      buttons={[
        { text: t('common.buttons.cancel'), action: 'default', onPress: onCancel },
        {
          text: t('common.buttons.confirm'),
          action: card?.confirmAction,
          loading: isOperating,
          onPress: onConfirm,
        },
      ]}
    />
  );
}
