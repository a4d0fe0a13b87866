import { memo } from 'react';
import type { DeviceResource } from '@/domain/device/device-resource';
import { getDeviceLastSyncAtText } from '@/domain/device/device-times';
import { getGatewayNodeDeviceNetworkPresentation } from '@/domain/gateways/gateway-node-device';
import { DeviceStatusIcon } from '@/features/devices/shared/device-status-icon';
import { useTranslation } from '@/i18n/use-translation';
import { SignalBarsIcon } from '@/ui/icons/signal-bars-icon';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { SelectableCard } from '@/ui/selection/selectable-card';

interface GatewayManagedDeviceItemProps {
  device: DeviceResource;
  selectable: boolean;
  selected: boolean;
  onPress: (device: DeviceResource) => void;
  onLongPress: (device: DeviceResource) => void;
}

const formatMetric = (value: number | null, unit: string) => (value === null ? '-' : `${value}${unit}`);

export const GatewayManagedDeviceItem = memo(function GatewayManagedDeviceItem({
  device,
  selectable,
  selected,
  onPress,
  onLongPress,
}: GatewayManagedDeviceItemProps) {
  const { t } = useTranslation();
  const { signalLevel, rssi, snr } = getGatewayNodeDeviceNetworkPresentation(device);
  return (
    <SelectableCard
      selectable={selectable}
      selected={selected}
      className="min-h-[88px] py-[11px]"
      onPress={() => onPress(device)}
      onLongPress={() => onLongPress(device)}
    >
      <SignalBarsIcon
        level={signalLevel}
        size={24}
        accessibilityLabel={t(`device.signalStatus.${signalLevel}`)}
      />
      <Box className="min-w-0 flex-1">
        <Box className="flex-row items-center gap-2">
          <Text size="md" numberOfLines={1} className="flex-1 font-medium">
            {device.name || device.sn}
          </Text>
          <DeviceStatusIcon device={device} />
        </Box>
        <Text size="sm" numberOfLines={1} className="text-typography-secondary tabular-nums">
          {`RSSI: ${formatMetric(rssi, 'dBm')} · SNR: ${formatMetric(snr, 'dB')}`}
        </Text>
        <Text size="sm" className="text-typography-auxiliary tabular-nums">
          {getDeviceLastSyncAtText(device.last_sync_at ?? device.updated_at)}
        </Text>
      </Box>
    </SelectableCard>
  );
});
