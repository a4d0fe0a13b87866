import { type CropRect, clampCropRectToImage } from '@/core/files/crop-rect';
import { withCutPicture } from '@/core/files/cut-picture';
import type { Size } from '@/core/helpers/fit-into';
import { DEVICE_IMAGE_MAX_FILE_SIZE_BYTES } from '@/domain/device/device-image-file';
import type { CropPresetId } from './crop-ratios';
import { type DeviceImageSource, normalizeCropSourceUri } from './crop-source';
import { deviceImageEncodingFileAdapter } from './device-image-encoding-file-adapter';
import { type EncodedDeviceImage, encodeDeviceImage } from './encode-device-image';

/** A file ready to be sent, and what became of the picture on the way. The file is its receiver's to delete. */
export interface DeviceImageCropResult extends EncodedDeviceImage {
  sourceFileSizeBytes: number;
  /** The picture had fewer pixels than the device. */
  wasUpscaled: boolean;
}

interface DeviceImageCut {
  image: DeviceImageSource;
  rect: CropRect;
  preset: CropPresetId;
  /** The device's own pixels, for a picture that is to fill its screen. */
  target?: Size;
}

export const cropDeviceImage = ({
  image,
  rect,
  preset,
  target,
}: DeviceImageCut): Promise<EncodedDeviceImage> =>
  withCutPicture(
    { uri: normalizeCropSourceUri(image.uri), rect: clampCropRectToImage(rect, image), size: target },
    (picture) =>
      encodeDeviceImage({
        image: picture,
        maxFileSizeBytes: DEVICE_IMAGE_MAX_FILE_SIZE_BYTES,
        preset,
        sourceMimeType: image.mimeType,
        fileAdapter: deviceImageEncodingFileAdapter,
      }),
  );
