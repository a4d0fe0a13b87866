import { sleep } from '@/core/timing/sleep';
import { DeviceModel } from '@/device-model/device-model';
import type { DeviceInfo } from '@/domain/device/device-info';
import type { DeviceResource } from '@/domain/device/device-resource';
import { DEVICE_ENDPOINTS } from '@/domain/endpoints/device-endpoints';
import { isRecord } from '@/domain/is-record';
import { translate } from '@/i18n/i18n';
import { httpClient } from '@/shell/services/services';

/** `deviceInfo` is the app's record of the device, built from `apiDevice`. */
export interface DeviceDetail {
  deviceInfo: DeviceInfo;
  apiDevice: DeviceResource;
}

/** Prevents the loading page from flickering when the response is fast. */
const MIN_DURATION_MS = 200;

const isEmptyRecord = (value: unknown) => isRecord(value) && Object.keys(value).length === 0;

function buildDeviceInfo(apiDevice: DeviceResource): DeviceInfo {
  const model = DeviceModel.fromAPI(apiDevice);
  // Settings that the server doesn't have are empty objects. They would overwrite values read over Bluetooth.
  const known = Object.entries(model.toDeviceInfo()).filter(([, value]) => !isEmptyRecord(value));
  // `display` is included even if undefined, to remove a previous picture from the store.
  return { ...Object.fromEntries(known), display: model.display };
}

export async function fetchDeviceDetail(deviceId: string, signal?: AbortSignal): Promise<DeviceDetail> {
  const [{ data: apiDevice }] = await Promise.all([
    httpClient.get<DeviceResource>(DEVICE_ENDPOINTS.detail(deviceId), { signal }),
    sleep(MIN_DURATION_MS),
  ]);
  // A public WiFi may respond to any request with its sign-in page.
  if (!isRecord(apiDevice)) throw new Error(translate('error.loadFailed'));
  return { deviceInfo: buildDeviceInfo(apiDevice), apiDevice };
}
