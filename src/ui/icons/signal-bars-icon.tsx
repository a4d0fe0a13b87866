import type { DeviceSignalLevel } from '@/domain/device/device-signal-level';
import { SIGNAL_LEVELS_BY_BARS } from '@/domain/device/device-signal-presentation';
import { type SignalIconProps, SignalIconRenderer } from './signal-icon-renderer';

type SignalBarsIconProps = SignalIconProps & {
  /** A signal level, or the number of lit bars. */
  level?: DeviceSignalLevel | number;
};

export const SignalBarsIcon = ({ level, ...props }: SignalBarsIconProps) => (
  <SignalIconRenderer
    {...props}
    variant="signal"
    level={typeof level === 'number' ? SIGNAL_LEVELS_BY_BARS[level] : level}
  />
);
