import { Image } from 'expo-image';
import type { TextKey } from '@/i18n/resources';
import { useTranslation } from '@/i18n/use-translation';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { Modal } from '@/ui/modal/modal';
import type { ModalButtonSpec } from '@/ui/modal/modal-buttons';

type GuideVariant = 'device' | 'gateway';

interface Guide {
  title?: TextKey;
  description: TextKey;
  confirm: TextKey;
  picture: number;
  hasCancel: boolean;
}

const guides: Record<GuideVariant, Guide> = {
  device: {
    title: 'device.advanced.bleGuideTitle',
    description: 'device.advanced.bleGuideDesc',
    confirm: 'device.advanced.goToConnect',
    picture: require('../../assets/images/enable-device-ble-guide.png'),
    hasCancel: true,
  },
  gateway: {
    description: 'gateway.detail.bluetoothGuideDesc',
    confirm: 'common.buttons.connect',
    picture: require('../../assets/images/enable-gateway-ble-guide.png'),
    hasCancel: false,
  },
};

interface BleConnectionGuideModalProps {
  visible: boolean;
  setVisible: (visible: boolean) => void;
  variant?: GuideVariant;
  onConfirm: () => void;
}

/** Shows how to switch on the Bluetooth of a device or gateway before the phone connects to it. */
export function BleConnectionGuideModal({
  visible,
  setVisible,
  variant = 'device',
  onConfirm,
}: BleConnectionGuideModalProps) {
  const { t } = useTranslation();
  const guide = guides[variant === 'gateway' ? 'gateway' : 'device'];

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
      title={guide.title && t(guide.title)}
      body={
        <Box className="w-full items-center gap-4 pb-4">
          <Box className="w-full items-center rounded-2xl bg-base-bg py-4">
            <Image source={guide.picture} contentFit="contain" style={{ width: 200, height: 160 }} />
          </Box>
          <Text className="text-center text-typography-secondary">{t(guide.description)}</Text>
        </Box>
      }
      buttons={[
        ...(guide.hasCancel ? [cancelButton] : []),
        { text: t(guide.confirm), action: 'primary', onPress: confirm },
      ]}
    />
  );
}
