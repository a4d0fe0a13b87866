import { Image } from 'expo-image';
import { useTranslation } from '@/i18n/use-translation';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { cn } from '@/ui/kit/tv';

interface BleEnableGuideCardProps {
  className?: string;
  title?: string;
  description?: string;
}

export function BleEnableGuideCard({ className, title, description }: BleEnableGuideCardProps) {
  const { t } = useTranslation();
  return (
    <Box
      className={cn(
        'items-center gap-3 rounded-2xl border border-outline-100 bg-background-500 p-[15px]',
        className,
      )}
    >
      <Text className="text-center font-semibold">{title ?? t('device.advanced.bleEnabled')}</Text>
      <Box className="min-h-[132px] w-full items-center justify-center rounded-xl bg-base-bg">
        <Image
          source={require('../../../assets/images/enable-device-ble-guide.png')}
          contentFit="contain"
          style={{ width: 160, height: 120 }}
        />
      </Box>
      <Text size="md" className="text-center text-typography-secondary">
        {description ?? t('device.advanced.bleGuideDesc')}
      </Text>
    </Box>
  );
}
