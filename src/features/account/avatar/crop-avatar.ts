import { type CropRect, clampCropRectToImage } from '@/core/files/crop-rect';
import { FileService } from '@/core/files/file-service';
import type { PickedPicture } from '@/core/files/pick-picture';
import { getSaveFormat } from '@/core/files/picture-format';
import { withCroppedPicture } from '@/core/files/with-cropped-picture';
import { Logger } from '@/core/log/logger';
import { AVATAR_OUTPUT_SIZE } from '@/domain/validation/input-limits';

export interface CroppedAvatar {
  base64?: string;
  mimeType: string;
  sizeBytes?: number;
}

const QUALITY = 0.85;

const log = Logger.extend('CropAvatar');

/** Crops and scales the picture, and deletes the temporary file. */
export function cropAvatar(picture: PickedPicture, rect: CropRect): Promise<CroppedAvatar> {
  const size = { width: AVATAR_OUTPUT_SIZE, height: AVATAR_OUTPUT_SIZE };
  const cut = { uri: picture.uri, rect: clampCropRectToImage(rect, picture), size };
  return withCroppedPicture(cut, async (avatar) => {
    const format = getSaveFormat(picture.mimeType);
    const { uri, base64 } = await avatar.saveAsync({ format, compress: QUALITY, base64: true });
    try {
      return { base64, mimeType: `image/${format}`, sizeBytes: await FileService.getFileSize(uri) };
    } finally {
      await FileService.deleteFile(uri, true).catch((error) =>
        log.warn('failed to delete the cut file', error),
      );
    }
  });
}
