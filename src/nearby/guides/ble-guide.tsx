import { Image } from 'expo-image';
import type { TextKey } from '@/i18n/resources';
import { useTranslation } from '@/i18n/use-translation';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';

export type BleGuideTarget = 'device' | 'gateway';

const guides: Record<BleGuideTarget, { description: TextKey; picture: number }> = {
  device: {
    description: 'device.advanced.bleGuideDesc',
    picture: require('../../../assets/images/enable-device-ble-guide.png'),
  },
  gateway: {
    description: 'gateway.detail.bluetoothGuideDesc',
    picture: require('../../../assets/images/enable-gateway-ble-guide.png'),
  },
};

interface BleGuideProps {
  target: BleGuideTarget;
  pictureHeight?: number;
}

/** Explains how to switch on the Bluetooth of a device or gateway. */
export function BleGuide({ target, pictureHeight = 160 }: BleGuideProps) {
  const { t } = useTranslation();
  const { description, picture } = guides[target];
  return (
    <Box className="w-full items-center gap-4 pb-4">
      <Box className="w-full items-center rounded-2xl bg-base-bg py-3">
        <Image source={picture} contentFit="contain" style={{ width: 200, height: pictureHeight }} />
      </Box>
      <Text className="text-center text-typography-secondary">{t(description)}</Text>
    </Box>
  );
}
