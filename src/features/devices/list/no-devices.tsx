import Animated, { FadeIn } from 'react-native-reanimated';
import { useTranslation } from '@/i18n/use-translation';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { DeviceEmptyImage } from '@/ui/list/device-empty-image';
import { MainButton } from '@/ui/widgets/main-button';

interface NoDevicesProps {
  /** True while a search or a filter is applied. */
  hasQuery: boolean;
  onAdd: () => void;
}

export function NoDevices({ hasQuery, onAdd }: NoDevicesProps) {
  const { t } = useTranslation();
  if (hasQuery) {
    return (
      <Animated.View entering={FadeIn} className="flex-1 items-center pt-[148px]">
        <Text className="text-center text-typography-secondary">{t('device.list.noFilterMatches')}</Text>
      </Animated.View>
    );
  }
  return (
    <Box className="flex-1 items-center justify-center gap-4 px-8">
      <DeviceEmptyImage />
      <Text className="text-center text-typography-secondary">{t('device.list.emptyHint')}</Text>
      <MainButton
        icon="add"
        label={t('common.buttons.add')}
        className="mt-2 min-h-12 min-w-40"
        onPress={onAdd}
      />
    </Box>
  );
}
