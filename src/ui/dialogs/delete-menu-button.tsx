import { useTranslation } from '@/i18n/use-translation';
import { useHaptic } from '../feedback/use-haptic';
import { HeaderButtonIcon } from '../widgets/header-button-icon';
import { ContextMenu } from './context-menu';

/** Header menu with a delete entry. */
export function DeleteMenuButton({ onDelete }: { onDelete: () => void }) {
  const { t } = useTranslation();
  const { buttonPress } = useHaptic();
  const press = () => {
    buttonPress();
    onDelete();
  };
  return (
    <ContextMenu
      entries={[{ label: t('common.buttons.delete'), icon: 'ic_trash', destructive: true, onPress: press }]}
    >
      {(open) => (
        <HeaderButtonIcon icon="more-x" accessibilityLabel={t('common.buttons.more')} onPress={open} />
      )}
    </ContextMenu>
  );
}
