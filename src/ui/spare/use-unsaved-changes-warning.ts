import { useTranslation } from '@/i18n/use-translation';
import { useLeaveGuard } from '../dialogs/use-leave-guard';
import { useModal } from '../modal/use-modal';

interface UnsavedChangesOptions {
  isChanged: boolean;
  /** Lets the user go although something has changed. */
  skip?: boolean;
  onSaveAndExit: () => void;
  goBack: () => void;
}

/** Asks before a screen with unsaved changes is left. The screen disarms the guard before it leaves itself. */
export function useUnsavedChangesWarning({
  isChanged,
  skip = false,
  onSaveAndExit,
  goBack,
}: UnsavedChangesOptions): void {
  const { t } = useTranslation();
  const { show, hide } = useModal();
  const thenHide = (act: () => void) => () => {
    act();
    hide();
  };
  const ask = () =>
    show({
      title: t('app.modal.unsavedChanges'),
      body: t('app.modal.unsavedChangesDesc'),
      size: 'sm',
      buttons: [
        { text: t('app.modal.discardChanges'), action: 'default', onPress: thenHide(goBack) },
        { text: t('app.modal.saveChanges'), action: 'primary', onPress: thenHide(onSaveAndExit) },
      ],
    });
  useLeaveGuard(isChanged && !skip, ask);
}
