import { useTranslation } from '@/i18n/use-translation';
import { Modal } from '@/ui/modal/modal';
import { useLeaveGuard } from '@/ui/widgets/use-leave-guard';

interface ExitConfigurationDialogProps {
  visible: boolean;
  setVisible: (visible: boolean) => void;
  /** Without a run there is nothing to ask: the page can be left. */
  isRunning: boolean;
  onExit: () => void;
}

/** Asks before a page is left on which a device is being configured, whichever way the user leaves it. */
export function ExitConfigurationDialog({
  visible,
  setVisible,
  isRunning,
  onExit,
}: ExitConfigurationDialogProps) {
  const { t } = useTranslation();
  useLeaveGuard(isRunning, () => setVisible(true));
  const close = () => setVisible(false);
  const exit = () => {
    close();
    onExit();
  };
  return (
    <Modal
      visible={visible && isRunning}
      setVisible={setVisible}
      size="sm"
      title={t('wifi.reconfiguration.exitConfirmTitle')}
      body={t('wifi.reconfiguration.exitConfirmMessage')}
      buttons={[
        { text: t('common.buttons.cancel'), action: 'default', onPress: close },
        // Its label is the longer one by far.
        { text: t('wifi.reconfiguration.exit'), action: 'primary', className: 'flex-[1.7]', onPress: exit },
      ]}
    />
  );
}
