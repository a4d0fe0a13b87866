import { useTranslation } from '@/i18n/use-translation';
import { DeviceFoundHelpEntry } from '@/nearby/guides/device-found-help-entry';
import { MyIcon } from '@/ui/icons/my-icon';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';

export function ScanDeviceEmptyState({ onDeviceFoundHelpPress }: { onDeviceFoundHelpPress: () => void }) {
  const { t } = useTranslation();
  return (
    <Box className="flex-1 items-center justify-center gap-2 px-8 pb-16">
      <Text size="xl" className="text-center font-semibold">
        {t('device.add.scan.emptyTitle')}
      </Text>
      <Text className="text-center text-typography-secondary">{t('device.add.scan.pullDownToRefresh')}</Text>
      <MyIcon name="double-arrow-down" size="2xl" action="disabled" className="my-2" />
      <DeviceFoundHelpEntry onPress={onDeviceFoundHelpPress} />
    </Box>
  );
}
