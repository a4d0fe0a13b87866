import { useMemo } from 'react';
import { getDeviceDisplayStatus } from '@/domain/device/device-display-status';
import { isDeviceLowBattery } from '@/domain/device/device-presentation';
import type { DeviceResource } from '@/domain/device/device-resource';
import {
  getDeviceSignalPresentation,
  getVisibleDeviceSignalLevel,
} from '@/domain/device/device-signal-presentation';
import { useTranslation } from '@/i18n/use-translation';
import { MyIcon } from '@/ui/icons/my-icon';
import { SignalBarsIcon } from '@/ui/icons/signal-bars-icon';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { getDeviceListTimeText } from './device-list-time-text';

const resolveSignalLevel = (device: DeviceResource) =>
  getVisibleDeviceSignalLevel(getDeviceDisplayStatus(device), getDeviceSignalPresentation(device).level);

/** Signal strength, low battery and offline time of a device. */
export function DeviceCondition({ device }: { device: DeviceResource }) {
  const { t } = useTranslation();
  const signalLevel = useMemo(() => resolveSignalLevel(device), [device]);
  const hasLowBattery = useMemo(() => isDeviceLowBattery(device), [device]);
  const timeText = useMemo(() => getDeviceListTimeText(device, t), [device, t]);
  return (
    <Box className="-ml-0.5 h-5 flex-row items-center gap-2">
      <SignalBarsIcon
        level={signalLevel}
        size="md"
        accessibilityLabel={t(`device.signalStatus.${signalLevel}`)}
      />
      {hasLowBattery && (
        <MyIcon
          name="battery-25"
          size="md"
          action="error"
          accessibilityLabel={t('device.detail.batteryTooltip', { value: `${device.telemetry?.battery}%` })}
        />
      )}
      {timeText !== '' && (
        <Text numberOfLines={1} className="shrink text-sm text-typography-secondary tabular-nums">
          {timeText}
        </Text>
      )}
    </Box>
  );
}
