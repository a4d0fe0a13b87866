import type { ScannedWifiItem } from '@/domain/device/device-info';
import { HapticTouchableOpacity } from '@/ui/feedback/haptic-touchable-opacity';
import { MyIcon } from '@/ui/icons/my-icon';
import { WiFiSignalIcon } from '@/ui/icons/wifi-signal-icon';
import { Text } from '@/ui/kit/text';
import { cn } from '@/ui/kit/tv';

interface WiFiListItemProps {
  wifi: ScannedWifiItem;
  onPress: (wifi: ScannedWifiItem) => void;
  isPasswordRequired?: boolean;
  disabled?: boolean;
  testID?: string;
}

export const WiFiListItem = ({
  wifi,
  onPress,
  isPasswordRequired = false,
  disabled = false,
  testID,
}: WiFiListItemProps) => (
  <HapticTouchableOpacity
    testID={testID}
    disabled={disabled}
    className={cn('min-h-12 flex-row items-center gap-3', disabled && 'opacity-50')}
    onPress={() => onPress(wifi)}
  >
    <WiFiSignalIcon rssi={wifi.rssi} />
    <Text numberOfLines={1} className="flex-1">
      {wifi.ssid}
    </Text>
    {isPasswordRequired && <MyIcon name="lock" action="auxiliary" />}
  </HapticTouchableOpacity>
);
