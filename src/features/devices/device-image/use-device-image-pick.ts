import { type PictureSource, pickPicture } from '@/core/files/pick-picture';
import { useExtendedLogger } from '@/core/log/use-extended-logger';
import {
  DEVICE_IMAGE_MAX_FILE_SIZE_MB,
  isDeviceImageFileSizeAllowed,
} from '@/domain/device/device-image-file';
import { useTranslation } from '@/i18n/use-translation';
import { useAppActionSheet } from '@/ui/dialogs/use-app-action-sheet';
import { useToast } from '@/ui/feedback/use-toast';
import type { DeviceImageSource } from './crop-source';

interface DeviceImagePickOptions {
  /** Called with each photo from the camera. The caller must delete the file. */
  onPhotoTaken: (uri: string) => void;
}

/** `pick` resolves with undefined when the user cancels, or after showing why the picture can't be used. */
export function useDeviceImagePick() {
  const log = useExtendedLogger('useDeviceImageUpload');
  const { t } = useTranslation();
  const toast = useToast();
  const { showActionSheet } = useAppActionSheet();

  const chooseSource = () =>
    showActionSheet<PictureSource>({
      options: [
        { label: t('device.image.fromGallery'), value: 'album' },
        { label: t('device.image.fromCamera'), value: 'camera' },
      ],
    });

  const pick = async (
    source: PictureSource,
    { onPhotoTaken }: DeviceImagePickOptions,
  ): Promise<DeviceImageSource | undefined> => {
    try {
      const picture = await pickPicture(source);
      if (!picture) {
        log.info('pick image cancelled by user');
        return undefined;
      }
      if (source === 'camera') onPhotoTaken(picture.uri);
      const { fileSizeBytes = 0 } = picture;
      if (!isDeviceImageFileSizeAllowed(fileSizeBytes)) {
        log.warn('picked image file size exceeds limit', { fileSizeBytes });
        toast.error(t('device.image.fileTooLarge', { maxSize: DEVICE_IMAGE_MAX_FILE_SIZE_MB }));
        return undefined;
      }
      return { ...picture, fileSizeBytes };
    } catch (error) {
      log.error('pick image failed', { source, error });
      toast.error(t('device.image.selectFailed'));
      return undefined;
    }
  };
  return { chooseSource, pick };
}
