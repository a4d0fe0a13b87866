import { getWifiSignalLevel } from '@/domain/device/device-signal-level';
import { useTranslation } from '@/i18n/use-translation';
import { HapticPressable } from '@/ui/feedback/haptic-pressable';
import { MyIcon } from '@/ui/icons/my-icon';
import { WiFiSignalIcon } from '@/ui/icons/wifi-signal-icon';
import { Box } from '@/ui/kit/box';
import { describeWifiNetwork, WifiNetworkName } from './wifi-network-name';

interface WiFiNetworkPickerItemProps {
  ssid: string;
  securityMode: number;
  band?: number;
  /** Undefined when the scan hasn't found the network. */
  rssi?: number;
  testID?: string;
  onPress: () => void;
}

export function WiFiNetworkPickerItem({
  ssid,
  securityMode,
  band,
  rssi,
  testID,
  onPress,
}: WiFiNetworkPickerItemProps) {
  const { t } = useTranslation();
  const level = getWifiSignalLevel(rssi);
  const details = describeWifiNetwork(t, { securityMode, band });
  return (
    <HapticPressable
      testID={testID}
      aria-label={[ssid, details, t(`device.signalStatus.${level}`)].join(', ')}
      className="h-20 flex-row items-center gap-3 rounded-2xl border border-outline-100 bg-background-500 px-[15px] hover:bg-base-hover active:bg-base-hover"
      onPress={onPress}
    >
      <Box className="size-12 items-center justify-center rounded-xl bg-base-bg">
        {rssi === undefined ? (
          <MyIcon name="wifi-off" size={24} action="disabled" />
        ) : (
          <WiFiSignalIcon level={level} size={24} />
        )}
      </Box>
      <WifiNetworkName ssid={ssid} securityMode={securityMode} band={band} />
      <MyIcon name="chevron-right" size={20} action="auxiliary" />
    </HapticPressable>
  );
}
