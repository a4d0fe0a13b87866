import type { GatewaySelectOption } from '@/domain/gateways/gateway-select-options';
import { HapticPressable } from '@/ui/feedback/haptic-pressable';
import { MyIcon } from '@/ui/icons/my-icon';
import { Box } from '@/ui/kit/box';
import { cn } from '@/ui/kit/tv';
import { GatewaySummary } from './gateway-summary';

interface GatewayOptionRowProps {
  option: GatewaySelectOption;
  isSelected: boolean;
  onPress: () => void;
}

export function GatewayOptionRow({ option, isSelected, onPress }: GatewayOptionRowProps) {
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
      <GatewaySummary name={label} status={displayStatus} count={deviceCount ?? '-'} />
      <MyIcon name={isSelected ? 'check-f' : 'unchecked'} action={isSelected ? 'primary' : 'disabled'} />
    </HapticPressable>
  );
}
