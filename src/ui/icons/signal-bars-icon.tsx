import type { DeviceSignalLevel } from '@/domain/device/device-signal-level';
import { type SignalIconProps, SignalIconRenderer } from './signal-icon-renderer';

const levelsByBars: DeviceSignalLevel[] = ['none', 'poor', 'medium', 'good'];

type SignalBarsIconProps = SignalIconProps & {
  /** A signal level or the number of bars that it lights. */
  level?: DeviceSignalLevel | number;
};

export const SignalBarsIcon = ({ level, ...props }: SignalBarsIconProps) => (
  <SignalIconRenderer
    {...props}
    variant="signal"
    level={typeof level === 'number' ? levelsByBars[level] : level}
  />
);
