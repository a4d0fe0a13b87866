import type { GatewayTelemetry } from '@/domain/gateways/gateway-resource';
import { useTranslation } from '@/i18n/use-translation';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { cn } from '@/ui/kit/tv';
import { ProgressBar } from '@/ui/widgets/progress-bar';
import { getGatewayUsagePercent, getGatewayUsageTextParts } from './gateway-usage-text';

export function GatewayUsageCard({ telemetry }: { telemetry?: GatewayTelemetry | null }) {
  const { t } = useTranslation();
  return (
    <Box className="overflow-hidden rounded-2xl border border-outline-100 bg-background-500 pl-[15px]">
      <GatewayUsageRow
        label={t('gateway.detail.memory')}
        used={telemetry?.memory_used}
        total={telemetry?.memory_total}
        className="border-b border-border-base"
      />
      <GatewayUsageRow
        label={t('gateway.detail.emmc')}
        used={telemetry?.storage_used}
        total={telemetry?.storage_total}
      />
    </Box>
  );
}

interface GatewayUsageRowProps {
  label: string;
  used?: number;
  total?: number;
  className?: string;
}

export function GatewayUsageRow({ label, used, total, className }: GatewayUsageRowProps) {
  const text = getGatewayUsageTextParts(used, total);
  return (
    <Box className={cn('min-h-[68px] flex-row items-center gap-4 py-3 pr-[15px]', className)}>
      <Text className="shrink-0 grow">{label}</Text>
      <Box className="w-44 max-w-[62%] shrink gap-2">
        <Text size="sm" className="text-right text-typography-secondary tabular-nums">
          {text ? (
            <>
              <Text size="sm" className="font-medium">
                {text.usedText}
              </Text>
              {text.totalText}
            </>
          ) : (
            '-'
          )}
        </Text>
        <ProgressBar percent={getGatewayUsagePercent(used, total) ?? 0} fillClassName="bg-gray-500" />
      </Box>
    </Box>
  );
}
