import { type ReactNode, useState } from 'react';
import { ConfirmDialog } from '@/ui/dialogs/confirm-dialog';
import { List } from '@/ui/list/list';
import { ListItem } from '@/ui/list/list-item';
import type { ModalButtonSpec } from '@/ui/modal/modal-buttons';

interface ConfirmedItemProps {
  label: string;
  labelClassName?: string;
  icon?: ReactNode;
  arrow?: boolean;
  title: string;
  question: string;
  confirmText: string;
  action: ModalButtonSpec['action'];
  onConfirm: () => void;
}

/** A list with one row that opens a confirmation dialog. */
export function ConfirmedItem({
  title,
  question,
  confirmText,
  action,
  onConfirm,
  ...row
}: ConfirmedItemProps) {
  const [isAsking, setIsAsking] = useState(false);
  const close = () => setIsAsking(false);
  const confirm = () => {
    close();
    onConfirm();
  };
  return (
    <>
      <List>
        <ListItem {...row} onPress={() => setIsAsking(true)} />
      </List>
      <ConfirmDialog
        visible={isAsking}
        title={title}
        body={question}
        confirmText={confirmText}
        confirmAction={action}
        onConfirm={confirm}
        onClose={close}
      />
    </>
  );
}
