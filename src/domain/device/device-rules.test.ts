import {
  type DeviceStatusFields,
  getDeviceDisplayStatus,
  getDeviceStatusTextKey,
} from './device-display-status';
import { isDeviceImageFileSizeAllowed, isDeviceImageFileSupported } from './device-image-file';
import {
  getDeviceFrequencyBand,
  isDeviceGatewayFieldSelectable,
  isDeviceLowBattery,
} from './device-presentation';
import { createDeviceResourceFixture, deviceDisplayStatusFixtures } from './device-resource-fixtures';
import { getDeviceSignalLevel, getLoraSignalLevel, getWifiSignalLevel } from './device-signal-level';
import { getDeviceSignalPresentation, getVisibleDeviceSignalLevel } from './device-signal-presentation';
import { getDeviceLastOfflineTimeModel, getDeviceListTimePresentation } from './device-times';

const healthy = { activation_status: 'active', online_status: 'online', alarm_status: 'normal' };

it.each<[string, DeviceStatusFields]>([
  // `status` takes precedence over the individual statuses.
  ['alarm', { status: 'alarm', online_status: 'offline' }],
  ['offline', { status: 'unknown', online_status: 'offline' }],
  [
    'revoked',
    {
      ...healthy,
      activation_status: 'revoked',
      communicate_type: 'lora',
      gateway_association_status: 'unbound',
    },
  ],
  [
    'gateway_revoked',
    { ...healthy, communicate_type: 'lora', gateway_association_status: 'gateway_revoked' },
  ],
  [
    'unbound',
    { activation_status: 'inactive', communicate_type: 'lora', gateway_association_status: 'unbound' },
  ],
  ['online', { ...healthy, communicate_type: 'wifi', gateway_association_status: 'unbound' }],
  ['inactive', { activation_status: 'inactive', online_status: 'offline' }],
  ['offline', { ...healthy, online_status: 'offline', alarm_status: 'alarm' }],
  ['alarm', { ...healthy, alarm_status: 'alarm' }],
  ['unknown', { activation_status: 'active', online_status: 'online' }],
])('shows %s for %j', (status, device) => {
  expect(getDeviceDisplayStatus(device)).toBe(status);
});

it('rates WiFi and LoRa signals by their measurements', () => {
  expect([-65, -66, -79, -80, 0, undefined, Number.NaN].map(getWifiSignalLevel)).toEqual([
    'good',
    'medium',
    'medium',
    'poor',
    'none',
    'none',
    'none',
  ]);
  const lora = [
    { rssi: -90, snr: 5 },
    { rssi: -80, snr: -6 },
    { snr: -5 },
    { rssi: 0, snr: 0.5 },
    { rssi: -101, snr: 5 },
    {},
  ];
  expect(lora.map(getLoraSignalLevel)).toEqual(['medium', 'poor', 'medium', 'good', 'poor', 'none']);
});

it('uses the signal level sent by the server, and rates the measurements only when it is undefined', () => {
  const device = {
    communicate_type: 'lora',
    online_status: 'online',
    telemetry: { lora_rssi: -80, lora_snr: 5 },
  };
  const levels = [undefined, null, 'strong', 'toString', 'poor'].map((signal_level) =>
    getDeviceSignalLevel({ ...device, signal_level }),
  );
  expect(levels).toEqual(['good', 'none', 'none', 'none', 'poor']);
  expect(getDeviceSignalLevel({ ...device, online_status: 'offline' })).toBe('none');
});

it('shows a signal for online devices, and for offline ones only when the server sends a signal level', () => {
  const telemetry = { wifi_rssi: -48 };
  expect(getDeviceSignalPresentation({ online_status: 'online' })).toMatchObject({
    kind: 'wifi',
    level: 'none',
  });
  expect(getDeviceSignalPresentation({ online_status: 'offline', telemetry })).toEqual({
    kind: 'none',
    level: 'none',
  });
  expect(getDeviceSignalPresentation({ online_status: 'offline', signal_level: 'good', telemetry })).toEqual({
    kind: 'wifi',
    level: 'good',
    rssi: -48,
  });
  expect(getVisibleDeviceSignalLevel('offline', 'good')).toBe('none');
  expect(getVisibleDeviceSignalLevel('alarm', 'good')).toBe('good');
});

it('shows how long a device has been offline, and the date after a week', () => {
  const now = new Date(2025, 0, 20, 12).getTime();
  const minutesAgo = (minutes: number) => getDeviceLastOfflineTimeModel(now / 1000 - minutes * 60, now);
  const day = 24 * 60;
  expect([-5, 59, 60, 7 * day - 60, 7 * day].map(minutesAgo)).toEqual([
    { kind: 'minutesAgo', value: 1 },
    { kind: 'minutesAgo', value: 59 },
    { kind: 'hoursAgo', value: 1 },
    { kind: 'daysAgo', value: 6 },
    { kind: 'absolute', value: '2025-01-13 12:00' },
  ]);
  expect(getDeviceLastOfflineTimeModel(0, now)).toEqual({ kind: 'empty' });
});

it('selects the time shown in a list row by the device status', () => {
  const device = createDeviceResourceFixture({ last_offline_at: 5, display: { display_updated_at: 7 } });
  const show = (status: string) => getDeviceListTimePresentation({ ...device, status });
  expect(['online', 'alarm', 'offline', 'gateway_revoked', 'unbound'].map(show)).toEqual([
    { kind: 'displayUpdatedAt', sourceField: 'display.display_updated_at', timestamp: 7 },
    { kind: 'displayUpdatedAt', sourceField: 'display.display_updated_at', timestamp: 7 },
    { kind: 'offlineDuration', sourceField: 'last_offline_at', timestamp: 5 },
    { kind: 'revokedTime', sourceField: 'last_offline_at', timestamp: 5 },
    { kind: 'none' },
  ]);
});

it('detects low batteries, selectable gateway fields and frequency bands', () => {
  const battery = (percent: number, alarm_status = 'alarm') =>
    isDeviceLowBattery({ alarm_status, telemetry: { battery: percent } });
  expect([battery(20), battery(21), battery(20, 'normal')]).toEqual([true, false, false]);
  const { loraUnbound, loraBoundOnline, wifiOnline } = deviceDisplayStatusFixtures;
  expect([loraUnbound, loraBoundOnline, wifiOnline].map(isDeviceGatewayFieldSelectable)).toEqual([
    true,
    false,
    false,
  ]);
  expect([loraBoundOnline, wifiOnline].map(getDeviceFrequencyBand)).toEqual(['EU868', '-']);
  expect(getDeviceStatusTextKey('gateway_revoked')).toBe('common.status.gatewayRevoked');
});

it('accepts image files by size, extension and MIME type', () => {
  expect([0, 5242880, 5242881].map(isDeviceImageFileSizeAllowed)).toEqual([false, true, false]);
  expect(isDeviceImageFileSupported({ fileName: 'A.PNG' }, 'strict')).toBe(true);
  expect(isDeviceImageFileSupported({ fileName: 'A.PNG', mimeType: 'image/gif' }, 'strict')).toBe(false);
  expect(isDeviceImageFileSupported({ fileName: 'a.gif', mimeType: 'image/png' })).toBe(true);
  expect(isDeviceImageFileSupported({ fileName: 'a.gif' })).toBe(false);
});
