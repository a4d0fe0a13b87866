import type { TextKey } from '@/i18n/resources';
import { useTranslation } from '@/i18n/use-translation';
import { Modal } from '@/ui/modal/modal';
import type { ModalButtonSpec } from '@/ui/modal/modal-buttons';
import { BleGuide, type BleGuideTarget } from './ble-guide';

interface GuideDialog {
  title?: TextKey;
  /** Accessible name of a modal without a visible title. */
  name?: TextKey;
  confirm: TextKey;
  hasCancel: boolean;
}

const dialogs: Record<BleGuideTarget, GuideDialog> = {
  device: {
    title: 'device.advanced.bleGuideTitle',
    confirm: 'device.advanced.goToConnect',
    hasCancel: true,
  },
  gateway: {
    name: 'gateway.detail.bluetoothGuideTitle',
    confirm: 'common.buttons.connect',
    hasCancel: false,
  },
};

interface BleConnectionGuideModalProps {
  visible: boolean;
  setVisible: (visible: boolean) => void;
  variant?: BleGuideTarget;
  onConfirm: () => void;
}

/** Explains how to switch on the Bluetooth of a device or gateway before connecting to it. */
export function BleConnectionGuideModal({
  visible,
  setVisible,
  variant = 'device',
  onConfirm,
}: BleConnectionGuideModalProps) {
  const { t } = useTranslation();
  const target = variant === 'gateway' ? 'gateway' : 'device';
  const dialog = dialogs[target];

  const close = () => setVisible(false);
  const confirm = () => {
    close();
    onConfirm();
  };
  const cancelButton: ModalButtonSpec = {
    text: t('common.buttons.cancel'),
    action: 'default',
    onPress: close,
  };
  return (
    <Modal
      visible={visible}
      setVisible={setVisible}
      placement="bottom"
      dragToClose
      title={dialog.title && t(dialog.title)}
      aria-label={dialog.name && t(dialog.name)}
      body={<BleGuide target={target} />}
      buttons={[
        ...(dialog.hasCancel ? [cancelButton] : []),
        { text: t(dialog.confirm), action: 'primary', onPress: confirm },
      ]}
    />
  );
}
