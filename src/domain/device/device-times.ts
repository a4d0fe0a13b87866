import { formatUnixSeconds, normalizeUnixSecondsTimestamp } from '../format/unix-seconds';
import {
  type DeviceDisplayStatus,
  type DeviceStatusFields,
  getDeviceDisplayStatus,
} from './device-display-status';

const DATE_TIME = 'YYYY-MM-DD HH:mm';

type Timestamp = number | string | null | undefined;

export function getDeviceCreatedAtText(timestamp: Timestamp): string {
  return formatUnixSeconds(timestamp, DATE_TIME, '-');
}

export function getDeviceLastSyncAtText(timestamp: Timestamp): string {
  return formatUnixSeconds(timestamp, DATE_TIME, '-');
}

export type DeviceLastOfflineTimeModel =
  | { kind: 'empty' }
  | { kind: 'minutesAgo' | 'hoursAgo' | 'daysAgo'; value: number }
  | { kind: 'absolute'; value: string };

/** Returns the offline duration, at least one minute, or the date after a week. */
export function getDeviceLastOfflineTimeModel(
  timestamp: Timestamp,
  now: number = Date.now(),
): DeviceLastOfflineTimeModel {
  const seconds = normalizeUnixSecondsTimestamp(timestamp);
  if (seconds === undefined) return { kind: 'empty' };
  const minutes = Math.max(1, Math.floor((now / 1000 - seconds) / 60));
  if (minutes < 60) return { kind: 'minutesAgo', value: minutes };
  const hours = Math.floor(minutes / 60);
  if (hours < 24) return { kind: 'hoursAgo', value: hours };
  const days = Math.floor(hours / 24);
  if (days < 7) return { kind: 'daysAgo', value: days };
  return { kind: 'absolute', value: formatUnixSeconds(seconds, DATE_TIME, '-') };
}

/** The time shown in a device's list row. `timestamp` is undefined when the server has none. */
export type DeviceListTimePresentation =
  | { kind: 'none' }
  | { kind: 'displayUpdatedAt'; sourceField: 'display.display_updated_at'; timestamp?: number }
  | { kind: 'offlineDuration' | 'revokedTime'; sourceField: 'last_offline_at'; timestamp?: number };

interface DeviceTimeFields extends DeviceStatusFields {
  display?: { display_updated_at?: Timestamp } | null;
  last_offline_at?: Timestamp;
}

const LIST_TIME_KINDS: Readonly<Record<DeviceDisplayStatus, DeviceListTimePresentation['kind']>> = {
  online: 'displayUpdatedAt',
  alarm: 'displayUpdatedAt',
  offline: 'offlineDuration',
  revoked: 'revokedTime',
  gateway_revoked: 'revokedTime',
  unbound: 'none',
  inactive: 'none',
  unknown: 'none',
};

export function getDeviceListTimePresentation(device: DeviceTimeFields): DeviceListTimePresentation {
  const kind = LIST_TIME_KINDS[getDeviceDisplayStatus(device)];
  if (kind === 'none') return { kind };
  if (kind === 'displayUpdatedAt') {
    const timestamp = normalizeUnixSecondsTimestamp(device.display?.display_updated_at);
    return { kind, sourceField: 'display.display_updated_at', timestamp };
  }
  const timestamp = normalizeUnixSecondsTimestamp(device.last_offline_at);
  return { kind, sourceField: 'last_offline_at', timestamp };
}
