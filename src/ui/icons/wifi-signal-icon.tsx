import { type DeviceSignalLevel, getWifiSignalLevel } from '@/domain/device/device-signal-level';
import { type SignalIconProps, SignalIconRenderer } from './signal-icon-renderer';

type WiFiSignalIconProps = SignalIconProps & {
  level?: DeviceSignalLevel;
  /** In dBm. Used when `level` is undefined. */
  rssi?: number | null;
};

export const WiFiSignalIcon = ({ level, rssi, ...props }: WiFiSignalIconProps) => (
  <SignalIconRenderer {...props} variant="wifi" level={level ?? getWifiSignalLevel(rssi)} />
);
