import type { ReactNode } from 'react';
import { useTranslation } from '@/i18n/use-translation';
import type { ButtonAction } from '../kit/button-style';
import { Modal } from '../modal/modal';

interface ConfirmDialogProps {
  visible: boolean;
  title?: string;
  body?: ReactNode;
  /** Default: "Confirm". */
  confirmText?: string;
  confirmAction?: ButtonAction;
  /** True while the confirmed action is running. */
  isBusy?: boolean;
  /** Lets the user close the dialog while `isBusy`. */
  canCloseWhileBusy?: boolean;
  onConfirm: () => void;
  onClose: () => void;
}

export function ConfirmDialog(props: ConfirmDialogProps) {
  const { visible, title, body, confirmText, confirmAction = 'primary', onConfirm, onClose } = props;
  const { isBusy = false, canCloseWhileBusy = false } = props;
  const { t } = useTranslation();
  const canClose = canCloseWhileBusy || !isBusy;
  return (
    <Modal
      visible={visible}
      onClose={onClose}
      canClose={canClose}
      size="sm"
      title={title}
      body={body}
      buttons={[
        { text: t('common.buttons.cancel'), action: 'default', disabled: !canClose, onPress: onClose },
        {
          text: confirmText ?? t('common.buttons.confirm'),
          action: confirmAction,
          loading: isBusy,
          onPress: onConfirm,
        },
      ]}
    />
  );
}
