import type { TextKey } from '@/i18n/resources';
import { useTranslation } from '@/i18n/use-translation';
import { Modal } from '@/ui/modal/modal';
import { BleGuide, type BleGuideTarget } from './ble-guide';

const dialogs: Record<BleGuideTarget, { title: TextKey; pictureHeight: number }> = {
  device: { title: 'device.advanced.bleEnabled', pictureHeight: 132 },
  gateway: { title: 'gateway.detail.bluetoothGuideTitle', pictureHeight: 160 },
};

interface DeviceFoundHelpModalProps {
  visible: boolean;
  targetType?: BleGuideTarget;
  onClose: () => void;
}

/** Help for users who can't find their device or gateway. */
export function DeviceFoundHelpModal({ visible, targetType = 'device', onClose }: DeviceFoundHelpModalProps) {
  const { t } = useTranslation();
  const { title, pictureHeight } = dialogs[targetType];
  return (
    <Modal
      visible={visible}
      onClose={onClose}
      placement="bottom"
      dragToClose
      title={t(title)}
      body={<BleGuide target={targetType} pictureHeight={pictureHeight} />}
      buttons={[{ text: t('device.add.scan.deviceFoundHelpConfirm'), action: 'primary', onPress: onClose }]}
    />
  );
}
