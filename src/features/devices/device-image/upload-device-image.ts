import { HTTP_TIMEOUT_MS } from '@/core/http/http-timeout';
import { DEVICE_ENDPOINTS } from '@/domain/endpoints/device-endpoints';
import { appendFile } from '@/platform/append-file';
import { httpClient } from '@/shell/services/services';

interface DeviceImageFile {
  uri: string;
  mimeType: string;
  fileSizeBytes: number;
}

/** Slower uploads time out. A lower limit would block the user for longer when the connection is lost. */
const MIN_BYTES_PER_MS = 25;

export async function uploadDeviceImage(
  deviceId: string,
  { uri, mimeType, fileSizeBytes }: DeviceImageFile,
): Promise<void> {
  const form = new FormData();
  await appendFile(form, 'image', {
    uri,
    type: mimeType,
    name: `device_image.${mimeType.split('/')[1] || 'jpg'}`,
  });
  await httpClient.post(`${DEVICE_ENDPOINTS.detail(deviceId)}/image`, form, {
    headers: { 'Content-Type': 'multipart/form-data' },
    timeout: HTTP_TIMEOUT_MS + Math.ceil(fileSizeBytes / MIN_BYTES_PER_MS),
  });
}
