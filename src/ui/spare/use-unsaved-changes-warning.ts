import { useTranslation } from '@/i18n/use-translation';
import { useLeaveGuard } from '../dialogs/use-leave-guard';
import { useModal } from '../modal/use-modal';

interface UnsavedChangesOptions {
  isChanged: boolean;
  /** Disables the warning even when `isChanged` is true. */
  skip?: boolean;
  onSaveAndExit: () => void;
  goBack: () => void;
}

/**
 * Asks before the user leaves a screen with unsaved changes. The screen has to disable the warning before it navigates
 * away itself.
 */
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
