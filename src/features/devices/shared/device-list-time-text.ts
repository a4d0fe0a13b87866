import type { DeviceResource } from '@/domain/device/device-resource';
import { getDeviceListTimePresentation } from '@/domain/device/device-times';
import { getRelativeTime } from '@/domain/format/relative-time';
import type { TranslateText } from '@/domain/format/translate-text';
import { formatUnixSeconds } from '@/domain/format/unix-seconds';

/** Returns the time since the device went offline, or the date if it was revoked. Empty for all other devices. */
export function getDeviceListTimeText(device: DeviceResource, translate: TranslateText): string {
  const time = getDeviceListTimePresentation(device);
  if (time.kind === 'offlineDuration')
    return getRelativeTime(time.timestamp, translate, { fallbackText: '' });
  if (time.kind === 'revokedTime') return formatUnixSeconds(time.timestamp, 'YYYY-MM-DD HH:mm', '');
  return '';
}
