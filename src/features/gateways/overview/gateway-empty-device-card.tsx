import {
  type GatewayStatusFields,
  isGatewayDeviceBindingAllowed,
} from '@/domain/gateways/gateway-display-status';
import { useTranslation } from '@/i18n/use-translation';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { DeviceEmptyImage } from '@/ui/list/device-empty-image';
import { MainButton } from '@/ui/widgets/main-button';

interface GatewayEmptyDeviceCardProps {
  gateway: GatewayStatusFields;
  onBind: () => void;
}

/** Replaces `GatewayDeviceStatsCard` while no device is bound to the gateway. */
export function GatewayEmptyDeviceCard({ gateway, onBind }: GatewayEmptyDeviceCardProps) {
  const { t } = useTranslation();
  const canBind = isGatewayDeviceBindingAllowed(gateway);
  return (
    <Box className="items-center gap-4 rounded-2xl border border-outline-100 bg-background-500 px-[15px] py-6">
      <DeviceEmptyImage />
      <Text className="text-center text-typography-secondary">
        {t(canBind ? 'gateway.detail.noDeviceBoundOverview' : 'gateway.detail.bindUnavailableRevoked')}
      </Text>
      {canBind && (
        <MainButton
          icon="add"
          label={t('gateway.detail.bind')}
          className="min-h-12 min-w-40"
          onPress={onBind}
        />
      )}
    </Box>
  );
}
