import { Modal } from '../modal/modal';
import { useStableCallback } from '../widgets/use-stable-callback';

interface BatchDeleteConfirmModalProps {
  open: boolean;
  title: string;
  body: string;
  confirmLabel: string;
  /** The deletion runs; the sheet stays until it has ended. */
  loading?: boolean;
  onClose: () => void;
  onConfirm: () => void;
}

export function BatchDeleteConfirmModal({
  open,
  title,
  body,
  confirmLabel,
  loading = false,
  onClose,
  onConfirm,
}: BatchDeleteConfirmModalProps) {
  const confirm = useStableCallback(onConfirm);
  return (
    <Modal
      visible={open}
      setVisible={(visible) => !visible && onClose()}
      canClose={!loading}
      placement="bottom"
      size="md"
      dragToClose
      title={title}
      body={body}
      buttons={[{ text: confirmLabel, action: 'negative', loading, onPress: confirm }]}
    />
  );
}
