import type { ReactNode } from 'react';
import { useTranslation } from '@/i18n/use-translation';
import type { ButtonAction } from '../kit/button-style';
import { Modal } from '../modal/modal';

interface ConfirmDialogProps {
  visible: boolean;
  title?: string;
  body?: ReactNode;
  /** "Confirm" unless told otherwise. */
  confirmText?: string;
  confirmAction?: ButtonAction;
  /** What was confirmed is under way. */
  isBusy?: boolean;
  /** Whether the dialog can be left while it is busy. */
  canCloseBusy?: boolean;
  onConfirm: () => void;
  onClose: () => void;
}

/** Asks once more. */
export function ConfirmDialog(props: ConfirmDialogProps) {
  const { visible, title, body, confirmText, confirmAction = 'primary', onConfirm, onClose } = props;
  const { isBusy = false, canCloseBusy = false } = props;
  const { t } = useTranslation();
  const canClose = canCloseBusy || !isBusy;
  return (
    <Modal
      visible={visible}
      setVisible={onClose}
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
