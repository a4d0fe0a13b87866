import { FileService } from '@/core/files/file-service';
import { DEVICE_ENDPOINTS } from '@/domain/endpoints/device-endpoints';
import { appendFile } from '@/platform/append-file';
import { httpClient } from '@/shell/services/services';

interface DeviceImageFile {
  uri: string;
  mimeType: string;
}

/** Sends a picture to a device's screen, by way of the server. */
export async function uploadDeviceImage(deviceId: string, { uri, mimeType }: DeviceImageFile): Promise<void> {
  const form = new FormData();
  await appendFile(form, 'image', {
    uri: FileService.normalizeFileUri(uri),
    type: mimeType,
    name: `device_image.${mimeType.split('/')[1] || 'jpg'}`,
  });
  await httpClient.post(`${DEVICE_ENDPOINTS.detail(deviceId)}/image`, form, {
    headers: { 'Content-Type': 'multipart/form-data' },
  });
}
