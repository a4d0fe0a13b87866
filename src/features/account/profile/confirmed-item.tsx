import { type ReactNode, useState } from 'react';
import { useTranslation } from '@/i18n/use-translation';
import { Modal } from '@/ui/modal/modal';
import type { ModalButtonSpec } from '@/ui/modal/modal-buttons';
import { List } from '@/ui/widgets/list';
import { ListItem } from '@/ui/widgets/list-item';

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

/** A card with one row, which asks before it does what it says. */
export function ConfirmedItem({
  title,
  question,
  confirmText,
  action,
  onConfirm,
  ...row
}: ConfirmedItemProps) {
  const { t } = useTranslation();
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
      <Modal
        visible={isAsking}
        setVisible={close}
        title={title}
        size="sm"
        body={question}
        buttons={[
          { text: t('common.buttons.cancel'), action: 'default', onPress: close },
          { text: confirmText, action, onPress: confirm },
        ]}
      />
    </>
  );
}
