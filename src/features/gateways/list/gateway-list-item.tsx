import { memo } from 'react';
import { getGatewayDisplayStatus } from '@/domain/gateways/gateway-display-status';
import type { GatewayResource } from '@/domain/gateways/gateway-resource';
import { useTranslation } from '@/i18n/use-translation';
import { HapticPressable } from '@/ui/feedback/haptic-pressable';
import { MyIcon } from '@/ui/icons/my-icon';
import { Box } from '@/ui/kit/box';
import { getGatewayListName } from '../get-gateway-list-name';
import { GatewaySummary } from '../shared/gateway-summary';

interface GatewayListItemProps {
  gateway: GatewayResource;
  onPress: (gateway: GatewayResource) => void;
}

export const GatewayListItem = memo(function GatewayListItem({ gateway, onPress }: GatewayListItemProps) {
  const { t } = useTranslation();
  const count = typeof gateway.device_count === 'number' ? gateway.device_count : 0;
  return (
    <HapticPressable
      accessibilityRole="button"
      className="min-h-[72px] flex-row items-center gap-3 rounded-2xl border border-outline-100 bg-background-500 px-[15px] py-3 active:bg-base-hover"
      onPress={() => onPress(gateway)}
    >
      <Box className="size-10 items-center justify-center rounded-full bg-base-bg">
        <MyIcon name="gateway-signal" action="normal" />
      </Box>
      <GatewaySummary
        name={getGatewayListName(gateway)}
        status={getGatewayDisplayStatus(gateway)}
        count={t('gateway.list.deviceCount', { count })}
      />
      <MyIcon name="chevron-right" size="xl" action="auxiliary" />
    </HapticPressable>
  );
});
