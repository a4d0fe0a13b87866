import { getAvailableGatewayDisplayStatus } from '@/domain/gateways/gateway-display-status';
import type { GatewayResource } from '@/domain/gateways/gateway-resource';
import { GatewaySummary } from '@/features/gateways/shared/gateway-summary';
import { useTranslation } from '@/i18n/use-translation';
import { HapticPressable } from '@/ui/feedback/haptic-pressable';
import { MyIcon } from '@/ui/icons/my-icon';
import { Box } from '@/ui/kit/box';
import { cn } from '@/ui/kit/tv';

interface GatewaySelectCellProps {
  gateway: GatewayResource;
  selected: boolean;
  onPress: () => void;
}

export function GatewaySelectCell({ gateway, selected, onPress }: GatewaySelectCellProps) {
  const { t } = useTranslation();
  const count = Number(gateway.device_count) || 0;
  return (
    <HapticPressable
      accessibilityRole="radio"
      accessibilityState={{ checked: selected }}
      className={cn(
        'h-20 flex-row items-center gap-3 rounded-2xl border px-[15px] hover:bg-base-hover active:bg-base-hover',
        selected ? 'border-primary-600 bg-primary-600/13' : 'border-outline-100 bg-background-500',
      )}
      onPress={onPress}
    >
      <Box className="size-12 items-center justify-center rounded-xl bg-base-bg">
        <MyIcon name="gateway-signal" size="xl" />
      </Box>
      <GatewaySummary
        name={gateway.name || gateway.sn}
        status={getAvailableGatewayDisplayStatus(gateway)}
        count={t('gateway.list.deviceCount', { count })}
      />
      <MyIcon
        name={selected ? 'check-f' : 'unchecked'}
        size="xl"
        action={selected ? 'success' : 'disabled'}
      />
    </HapticPressable>
  );
}
