import type { DeviceInfo } from '@/domain/device/device-info';
import { buildPlainRecord } from './fields/property-model';

const omit = (record: object | undefined, ...names: string[]) =>
  record && Object.fromEntries(Object.entries(record).filter(([name]) => !names.includes(name)));

/** Returns the settings that may be written to a device, without their read-only properties. */
export function getWritableDeviceSettingInfo(info: DeviceInfo): DeviceInfo {
  return buildPlainRecord({
    localName: info.localName,
    reportingInterval: info.reportingInterval,
    networkConnectionType: info.networkConnectionType,
    wifiSetting: omit(info.wifiSetting, 'mac', 'info_version'),
    httpSetting: omit(info.httpSetting, 'info_version'),
    mqttSetting: omit(info.mqttSetting, 'info_version'),
    lorawanSetting: omit(info.lorawanSetting, 'devEui'),
  });
}
