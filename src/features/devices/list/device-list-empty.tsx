import Animated, { FadeIn } from 'react-native-reanimated';
import { useTranslation } from '@/i18n/use-translation';
import { Loading } from '@/ui/feedback/loading';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { DeviceEmptyImage } from '@/ui/list/device-empty-image';
import { ListLoadError } from '@/ui/list/list-load-error';
import { MainButton } from '@/ui/widgets/main-button';

/** Why there is no row to show. */
export type DeviceListEmptyReason = 'loading' | 'failed' | 'noMatch' | 'noDevices';

export interface DeviceListEmptyProps {
  reason?: DeviceListEmptyReason;
  errorMessage: string;
  onRetry: () => void;
  onAdd: () => void;
}

export function DeviceListEmpty({ reason, errorMessage, onRetry, onAdd }: DeviceListEmptyProps) {
  const { t } = useTranslation();
  if (reason === 'loading') {
    return (
      <Box className="flex-1 items-center justify-center">
        <Loading size="2xl" />
      </Box>
    );
  }
  if (reason === 'noMatch') {
    return (
      <Animated.View entering={FadeIn} className="flex-1 items-center pt-[148px]">
        <Text className="text-center text-typography-secondary">{t('device.list.noFilterMatches')}</Text>
      </Animated.View>
    );
  }
  if (reason === 'failed') {
    return <ListLoadError message={errorMessage} onRetry={onRetry} />;
  }
  if (reason === 'noDevices') {
    return (
      <Box className="flex-1 items-center justify-center gap-4 px-8">
        <DeviceEmptyImage />
        <Text className="text-center text-typography-secondary">{t('device.list.emptyHint')}</Text>
        <MainButton
          icon="add"
          label={t('common.buttons.add')}
          className="mt-2 h-12 min-w-40"
          onPress={onAdd}
        />
      </Box>
    );
  }
  return null;
}
