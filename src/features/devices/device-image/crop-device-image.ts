import { type CropRect, clampCropRectToImage } from '@/core/files/crop-rect';
import { withCroppedPicture } from '@/core/files/with-cropped-picture';
import type { Size } from '@/core/helpers/fit-into';
import { DEVICE_IMAGE_MAX_FILE_SIZE_BYTES } from '@/domain/device/device-image-file';
import type { CropPresetId } from './crop-ratios';
import { type DeviceImageSource, normalizeCropSourceUri } from './crop-source';
import { deviceImageEncodingFileAdapter } from './device-image-encoding-file-adapter';
import { type EncodedDeviceImage, encodeDeviceImage } from './encode-device-image';

/** The receiver must delete the file at `uri`. */
export interface DeviceImageCropResult extends EncodedDeviceImage {
  sourceFileSizeBytes: number;
  wasUpscaled: boolean;
}

interface DeviceImageCut {
  image: DeviceImageSource;
  rect: CropRect;
  preset: CropPresetId;
  /** Size to scale the cropped part to. Undefined keeps its size. */
  target?: Size;
}

export const cropDeviceImage = ({
  image,
  rect,
  preset,
  target,
}: DeviceImageCut): Promise<EncodedDeviceImage> =>
  withCroppedPicture(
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
