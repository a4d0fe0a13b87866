import Animated, { FadeIn } from 'react-native-reanimated';
import { useTranslation } from '@/i18n/use-translation';
import { HapticButton } from '@/ui/feedback/haptic-button';
import { Loading } from '@/ui/feedback/loading';
import { FeatherIcon } from '@/ui/icons/feather-icon';
import { MyIcon } from '@/ui/icons/my-icon';
import type { MyIconName } from '@/ui/icons/my-icon-glyphs';
import { Box } from '@/ui/kit/box';
import { ButtonText } from '@/ui/kit/button';
import { Text } from '@/ui/kit/text';
import { DeviceEmptyImage } from '@/ui/widgets/device-empty-image';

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
    return (
      <Box className="flex-1 items-center justify-center gap-4 px-8">
        <FeatherIcon name="x-circle" size={40} action="error" />
        <Text className="text-center text-typography-secondary">{errorMessage}</Text>
        <LeadingOn icon="refresh" label={t('common.buttons.retry')} onPress={onRetry} />
      </Box>
    );
  }
  if (reason === 'noDevices') {
    return (
      <Box className="flex-1 items-center justify-center gap-4 px-8">
        <DeviceEmptyImage />
        <Text className="text-center text-typography-secondary">{t('device.list.emptyHint')}</Text>
        <LeadingOn icon="add" label={t('common.buttons.add')} onPress={onAdd} />
      </Box>
    );
  }
  return null;
}

interface LeadingOnProps {
  icon: MyIconName;
  label: string;
  onPress: () => void;
}

const LeadingOn = ({ icon, label, onPress }: LeadingOnProps) => (
  <HapticButton size="lg" className="mt-2 h-12 min-w-40" onPress={onPress}>
    <MyIcon name={icon} size="md" action="white" />
    <ButtonText>{label}</ButtonText>
  </HapticButton>
);
