import {
  type DeviceDisplayStatus,
  type DeviceStatusFields,
  getDeviceDisplayStatus,
  getDeviceStatusTextKey,
} from '@/domain/device/device-display-status';
import { useTranslation } from '@/i18n/use-translation';
import type { IconAction, IconSize } from '@/ui/icons/create-vector-icon';
import { MyIcon } from '@/ui/icons/my-icon';
import type { MyIconName } from '@/ui/icons/my-icon-glyphs';

interface StatusLook {
  name: MyIconName;
  action: IconAction;
}

const unlinked: StatusLook = { name: 'network', action: 'auxiliary' };

const looks: Record<DeviceDisplayStatus, StatusLook> = {
  online: { name: 'connected', action: 'success' },
  alarm: { name: 'alarm', action: 'error' },
  offline: { name: 'connected', action: 'disabled' },
  revoked: unlinked,
  gateway_revoked: unlinked,
  unbound: unlinked,
  inactive: unlinked,
  unknown: unlinked,
};

interface DeviceStatusIconProps {
  device?: DeviceStatusFields | null;
  size?: IconSize;
  className?: string;
}

export function DeviceStatusIcon({ device, size = 'md', className }: DeviceStatusIconProps) {
  const { t } = useTranslation();
  const status = getDeviceDisplayStatus(device ?? {});
  return (
    <MyIcon
      {...looks[status]}
      size={size}
      className={className}
      accessibilityLabel={t(getDeviceStatusTextKey(status))}
    />
  );
}
