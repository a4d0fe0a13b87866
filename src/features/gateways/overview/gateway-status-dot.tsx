import {
  type GatewayDisplayStatus,
  type GatewayStatusFields,
  getGatewayDisplayStatus,
  getGatewayStatusTextKey,
} from '@/domain/gateways/gateway-display-status';
import { useTranslation } from '@/i18n/use-translation';
import { Box } from '@/ui/kit/box';
import { cn } from '@/ui/kit/tv';

const colours: Partial<Record<GatewayDisplayStatus, string>> = {
  online: 'border-success-normal bg-success-normal',
  alarm: 'border-error-normal bg-error-normal',
};

export function GatewayStatusDot({ gateway }: { gateway: GatewayStatusFields }) {
  const { t } = useTranslation();
  const status = getGatewayDisplayStatus(gateway);
  const colour = colours[status];
  return (
    <Box
      role="img"
      aria-label={t(getGatewayStatusTextKey(status))}
      className={cn(
        'size-3.5 shrink-0 items-center justify-center rounded-full border',
        colour ?? 'border-gray-500',
      )}
    >
      <Box className={cn('size-1.5 rounded-full', colour ? 'bg-base-bg' : 'bg-gray-500')} />
    </Box>
  );
}
