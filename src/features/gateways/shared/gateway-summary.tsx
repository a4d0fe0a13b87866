import { type GatewayDisplayStatus, getGatewayStatusTextKey } from '@/domain/gateways/gateway-display-status';
import { useTranslation } from '@/i18n/use-translation';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { getGatewayStatusTextClassName } from './gateway-status-text-class-name';

interface GatewaySummaryProps {
  name: string;
  status: GatewayDisplayStatus;
  /** Number of devices, with or without a unit. */
  count: string | number;
}

export function GatewaySummary({ name, status, count }: GatewaySummaryProps) {
  const { t } = useTranslation();
  return (
    <Box className="min-w-0 flex-1 gap-0.5">
      <Text size="md" numberOfLines={1} className="font-medium">
        {name}
      </Text>
      <Text size="sm" numberOfLines={1} className="text-typography-secondary tabular-nums">
        <Text size="sm" className={getGatewayStatusTextClassName(status)}>
          {t(getGatewayStatusTextKey(status))}
        </Text>
        {` · ${count}`}
      </Text>
    </Box>
  );
}
