import { getGatewayStatusTextKey } from '@/domain/gateways/gateway-display-status';
import type { GatewaySelectOption } from '@/domain/gateways/gateway-select-options';
import { useTranslation } from '@/i18n/use-translation';
import { HapticPressable } from '@/ui/feedback/haptic-pressable';
import { MyIcon } from '@/ui/icons/my-icon';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { cn } from '@/ui/kit/tv';
import { getGatewayStatusTextClassName } from './gateway-status-text-class-name';

interface GatewayOptionRowProps {
  option: GatewaySelectOption;
  isSelected: boolean;
  onPress: () => void;
}

/** One gateway to choose, with its state and how many devices it has. */
export function GatewayOptionRow({ option, isSelected, onPress }: GatewayOptionRowProps) {
  const { t } = useTranslation();
  const { label, displayStatus, deviceCount } = option;
  return (
    <HapticPressable
      accessibilityRole="radio"
      accessibilityState={{ checked: isSelected }}
      onPress={onPress}
      className={cn(
        'min-h-16 flex-row items-center gap-3 rounded-xl px-3 py-2 active:opacity-70',
        isSelected ? 'bg-primary-600/13' : 'bg-base-bg',
      )}
    >
      <Box className="size-10 items-center justify-center rounded-full bg-background-500">
        <MyIcon name="gateway-signal" action={isSelected ? 'primary' : 'auxiliary'} />
      </Box>
      <Box className="min-w-0 flex-1 gap-0.5">
        <Text size="md" numberOfLines={1} className="font-medium">
          {label}
        </Text>
        <Text size="sm" className="text-typography-secondary tabular-nums">
          <Text size="sm" className={getGatewayStatusTextClassName(displayStatus)}>
            {t(getGatewayStatusTextKey(displayStatus))}
          </Text>
          {` · ${deviceCount ?? '-'}`}
        </Text>
      </Box>
      <MyIcon name={isSelected ? 'check-f' : 'unchecked'} action={isSelected ? 'primary' : 'disabled'} />
    </HapticPressable>
  );
}
