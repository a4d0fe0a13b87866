import type { DeviceInfo } from '@/domain/device/device-info';
import { isEmpty } from './fields/nested-value';

/** The settings that may be written to a device, each with its read-only properties. */
const WRITABLE_SETTINGS: readonly [keyof DeviceInfo, readonly string[]][] = [
  ['wifiSetting', ['mac', 'info_version']],
  ['httpSetting', ['info_version']],
  ['mqttSetting', ['info_version']],
  ['lorawanSetting', ['devEui']],
];

export function getWritableDeviceSettingInfo(info: DeviceInfo): DeviceInfo {
  const settings = WRITABLE_SETTINGS.filter(([name]) => !isEmpty(info[name])).map(([name, fixed]) => {
    const members = Object.entries(info[name] as object).filter(([member]) => !fixed.includes(member));
    return [name, Object.fromEntries(members)];
  });
  return Object.fromEntries(settings);
}
