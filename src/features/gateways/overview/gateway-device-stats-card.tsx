import type { GatewayDeviceStatusFilter } from '@/domain/gateways/gateway-device-filters';
import type { GatewayDeviceStats } from '@/domain/gateways/gateway-device-stats';
import type { GatewayServerStatus } from '@/domain/gateways/gateway-resource';
import { useTranslation } from '@/i18n/use-translation';
import { HapticPressable } from '@/ui/feedback/haptic-pressable';
import { MyIcon } from '@/ui/icons/my-icon';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';

interface GatewayDeviceStatsCardProps {
  stats: GatewayDeviceStats;
  onOpen: (status: GatewayDeviceStatusFilter) => void;
}

const LINES: readonly (readonly GatewayServerStatus[])[] = [
  ['online', 'offline'],
  ['alarm', 'inactive', 'revoked'],
];

const countColours: Record<GatewayServerStatus, string> = {
  online: 'text-success-normal',
  offline: 'text-warning-normal',
  alarm: 'text-error-normal',
  inactive: 'text-typography-primary',
  revoked: 'text-typography-secondary',
};

const formatCount = (count: number | null) => (count === null ? '-' : String(count));

/** Pressing a count opens the list of these devices. */
export function GatewayDeviceStatsCard({ stats, onOpen }: GatewayDeviceStatsCardProps) {
  const { t } = useTranslation();
  return (
    <Box className="gap-2 rounded-2xl border border-outline-100 bg-background-500 p-[7px]">
      <HapticPressable
        accessibilityRole="button"
        className="min-h-12 flex-row items-center gap-3 rounded-xl px-2 active:bg-base-hover"
        onPress={() => onOpen('all')}
      >
        <Text className="flex-1">{t('gateway.detail.totalNumberOfDevices')}</Text>
        <Text className="text-h3 font-semibold tabular-nums">{formatCount(stats.total)}</Text>
        <MyIcon name="chevron-right" size="lg" action="auxiliary" />
      </HapticPressable>
      {LINES.map((line) => (
        <Box key={line[0]} className="flex-row gap-2">
          {line.map((status) => (
            <HapticPressable
              key={status}
              accessibilityRole="button"
              className="min-w-0 flex-1 gap-0.5 rounded-xl bg-base-bg py-2.5 pr-1 pl-2 active:bg-base-hover"
              onPress={() => onOpen(status)}
            >
              <Text className={`text-h3 font-semibold tabular-nums ${countColours[status]}`}>
                {formatCount(stats[status])}
              </Text>
              <Text size="sm" className="text-typography-secondary">
                {t(`common.status.${status}`)}
              </Text>
            </HapticPressable>
          ))}
        </Box>
      ))}
    </Box>
  );
}
