import { memo } from 'react';
import { type BlePeripheral, getPeripheralName } from '@/ble/ble-peripheral';
import { SIGNAL_LEVELS_BY_BARS } from '@/domain/device/device-signal-presentation';
import { useTranslation } from '@/i18n/use-translation';
import { HapticPressable } from '@/ui/feedback/haptic-pressable';
import { Loading } from '@/ui/feedback/loading';
import { MyIcon } from '@/ui/icons/my-icon';
import { SignalBarsIcon } from '@/ui/icons/signal-bars-icon';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { cn } from '@/ui/kit/tv';
import { resolveAddDeviceTarget } from '../target/add-device-target';

interface ScannedDeviceItemProps {
  peripheral: BlePeripheral;
  isConnected: boolean;
  /** Shows a spinner after the user has tapped this item. */
  isPicked?: boolean;
  disabled?: boolean;
  onPress: (peripheral: BlePeripheral) => void;
}

export const ScannedDeviceItem = memo(function ScannedDeviceItem({
  peripheral,
  isConnected,
  isPicked = false,
  disabled = false,
  onPress,
}: ScannedDeviceItemProps) {
  const { t } = useTranslation();
  const isGateway = resolveAddDeviceTarget({ source: 'ble', peripheral }).targetType === 'gateway';
  const name =
    getPeripheralName(peripheral) ??
    t('device.add.scan.namelessDevice', { id: peripheral.id.slice(-4).toUpperCase() });
  const label = [
    name,
    t(isGateway ? 'common.fields.gateway' : 'device.title'),
    t(`device.signalStatus.${SIGNAL_LEVELS_BY_BARS[peripheral.signal] ?? 'none'}`),
    isConnected && t('common.status.connected'),
  ];
  return (
    <HapticPressable
      aria-label={label.filter(Boolean).join(', ')}
      disabled={disabled}
      className={cn(
        'h-20 flex-row items-center gap-3 rounded-2xl border border-outline-100 bg-background-500 px-[15px] hover:bg-base-hover active:bg-base-hover',
        disabled && 'opacity-50',
      )}
      onPress={() => onPress(peripheral)}
    >
      <Box className="size-12 items-center justify-center rounded-xl bg-base-bg">
        <MyIcon name={isGateway ? 'gateway-signal' : 'device'} size="xl" />
      </Box>
      <Text size="lg" numberOfLines={1} className="flex-1 font-medium">
        {name}
      </Text>
      {isConnected && <MyIcon name="connected" size="md" action="success" />}
      <SignalBarsIcon level={peripheral.signal} size="sm" />
      {isPicked ? <Loading size="md" /> : <MyIcon name="chevron-right" size="md" action="auxiliary" />}
    </HapticPressable>
  );
});
