import type { ComponentProps } from 'react';
import { useTranslation } from '@/i18n/use-translation';
import { Modal } from '../modal/modal';

interface FilterModalProps
  extends Pick<ComponentProps<typeof Modal>, 'title' | 'body' | 'scrollableBody' | 'bodyClassName'> {
  open: boolean;
  canApply?: boolean;
  onClose: () => void;
  onReset: () => void;
  onApply: () => void;
}

/** Sheet with the filters of a list. The list changes only on Reset or Apply. */
export function FilterModal({
  open,
  canApply = true,
  onClose,
  onReset,
  onApply,
  ...content
}: FilterModalProps) {
  const { t } = useTranslation();
  const press = (work: () => void) => () => {
    work();
    onClose();
  };
  return (
    <Modal
      {...content}
      visible={open}
      onClose={onClose}
      size="full"
      placement="top"
      buttons={[
        { text: t('common.buttons.reset'), action: 'default', onPress: press(onReset) },
        { text: t('common.buttons.apply'), action: 'primary', disabled: !canApply, onPress: press(onApply) },
      ]}
    />
  );
}
