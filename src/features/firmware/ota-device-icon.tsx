import type { ComponentProps } from 'react';
import { MyIcon } from '@/ui/icons/my-icon';

interface OtaDeviceIconProps extends Omit<ComponentProps<typeof MyIcon>, 'name'> {
  /** `gateway`; every other value is a display. */
  deviceType?: string;
}

export const OtaDeviceIcon = ({ deviceType, ...icon }: OtaDeviceIconProps) => (
  <MyIcon size="xl" {...icon} name={deviceType === 'gateway' ? 'gateway-signal' : 'ipad'} />
);
