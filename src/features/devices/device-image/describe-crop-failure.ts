import { DEVICE_IMAGE_MAX_FILE_SIZE_MB } from '@/domain/device/device-image-file';
import { translate } from '@/i18n/i18n';
import { DeviceImageEncodingError } from './encode-device-image';

export function describeCropFailure(error: unknown): string {
  if (!(error instanceof DeviceImageEncodingError)) return translate('device.image.crop.failed');
  return error.code === 'size_limit_exceeded'
    ? translate('device.image.sizeTooLarge', { maxSize: DEVICE_IMAGE_MAX_FILE_SIZE_MB })
    : translate('device.image.fileNotFound');
}
