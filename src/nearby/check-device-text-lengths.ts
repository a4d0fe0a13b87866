import type { DeviceInfo } from '@/domain/device/device-info';
import { translate } from '@/i18n/i18n';
import type { TextKey } from '@/i18n/resources';

type TextField = [text: string | undefined, maxBytes: number, label: TextKey];

const listFields = ({ wifiSetting, httpSetting }: DeviceInfo): TextField[] => [
  [wifiSetting?.ssid, 32, 'device.add.manual.networkName'],
  [wifiSetting?.password, 32, 'device.add.manual.password'],
  [httpSetting?.server_address, 64, 'device.detail.serverUrl'],
  [httpSetting?.activate_path, 64, 'device.detail.activationPath'],
];

/** Throws when a text is too long for the device, which would silently shorten an SSID or password. */
export function checkDeviceTextLengths(settings: DeviceInfo): void {
  for (const [text = '', max, label] of listFields(settings)) {
    if (new TextEncoder().encode(text).length > max) {
      throw new Error(translate('device.errors.textTooLong', { field: translate(label), max }));
    }
  }
}
