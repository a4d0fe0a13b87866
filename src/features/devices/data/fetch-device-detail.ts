import { sleep } from '@/core/timing/sleep';
import { DeviceModel } from '@/device-model/device-model';
import type { DeviceInfo } from '@/domain/device/device-info';
import type { DeviceResource } from '@/domain/device/device-resource';
import { DEVICE_ENDPOINTS } from '@/domain/endpoints/device-endpoints';
import { isRecord } from '@/domain/is-record';
import { translate } from '@/i18n/i18n';
import { httpClient } from '@/shell/services/services';

/** One device as the server told it, and the app's record of the same. */
export interface DeviceDetail {
  deviceInfo: DeviceInfo;
  apiDevice: DeviceResource;
}

/** A quicker answer would only make the loading page flicker. */
const MIN_DURATION_MS = 200;

const isEmptyRecord = (value: unknown) => isRecord(value) && Object.keys(value).length === 0;

function buildDeviceInfo(apiDevice: DeviceResource): DeviceInfo {
  const model = DeviceModel.fromAPI(apiDevice);
  // What the server knows nothing of must not wipe out what was read over Bluetooth.
  const known = Object.entries(model.toDeviceInfo()).filter(([, value]) => !isEmptyRecord(value));
  // A display without a picture has to lose the one the app remembers.
  return { ...Object.fromEntries(known), display: model.display };
}

export async function fetchDeviceDetail(deviceId: string, signal?: AbortSignal): Promise<DeviceDetail> {
  const [{ data: apiDevice }] = await Promise.all([
    httpClient.get<DeviceResource>(DEVICE_ENDPOINTS.detail(deviceId), { signal }),
    sleep(MIN_DURATION_MS),
  ]);
  // A hotel's sign-in page answers for every server.
  if (!isRecord(apiDevice)) throw new Error(translate('error.loadFailed'));
  return { deviceInfo: buildDeviceInfo(apiDevice), apiDevice };
}
