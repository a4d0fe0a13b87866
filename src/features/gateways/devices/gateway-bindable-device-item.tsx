import { memo } from 'react';
import type { DeviceResource } from '@/domain/device/device-resource';
import { DeviceStatusIcon } from '@/features/devices/shared/device-status-icon';
import { HapticPressable } from '@/ui/feedback/haptic-pressable';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { cn } from '@/ui/kit/tv';
import { SelectionMark } from '@/ui/selection/selection-mark';

interface GatewayBindableDeviceItemProps {
  device: DeviceResource;
  selected: boolean;
  onPress: (device: DeviceResource) => void;
}

export const GatewayBindableDeviceItem = memo(function GatewayBindableDeviceItem({
  device,
  selected,
  onPress,
}: GatewayBindableDeviceItemProps) {
  return (
    <HapticPressable
      accessibilityRole="checkbox"
      aria-checked={selected}
      className={cn(
        'min-h-20 flex-row items-center gap-3 rounded-2xl border px-[15px] py-3',
        selected ? 'border-primary-600 bg-primary-100' : 'border-base-bg bg-base-bg',
      )}
      onPress={() => onPress(device)}
    >
      <SelectionMark selected={selected} />
      <Box className="min-w-0 flex-1 gap-0.5">
        <Box className="flex-row items-center gap-2">
          <Text size="md" numberOfLines={1} className="shrink font-medium">
            {device.name || device.sn}
          </Text>
          <DeviceStatusIcon device={device} size="sm" />
        </Box>
        <Text size="sm" numberOfLines={1} className="text-typography-secondary tabular-nums">
          {`${device.model || '-'} · ${device.sn}`}
        </Text>
      </Box>
    </HapticPressable>
  );
});
