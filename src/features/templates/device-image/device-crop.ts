import type { Size } from '@/core/helpers/fit-into';
import { MAX_CROP_SCALE } from '@/ui/crop/crop-frame-size';

/** The resolution as the frame has it: a screen that hangs upright gets an upright picture. */
export function getDeviceTargetResolution(device: Size, ratio: number): Size {
  const swapped = { width: device.height, height: device.width };
  const distance = ({ width, height }: Size) => Math.abs(ratio - width / height);
  return distance(swapped) < distance(device) ? swapped : device;
}

export interface CropQualityLimit {
  /** Up to this zoom every pixel of the device has at least one of the picture to itself. */
  maxScale: number;
  requiresUpscaling: boolean;
}

export function getDeviceCropQualityLimit(picture: Size, target: Size): CropQualityLimit {
  const scale = Math.min(picture.width / target.width, picture.height / target.height);
  return { maxScale: Math.max(1, Math.min(MAX_CROP_SCALE, scale)), requiresUpscaling: scale < 1 };
}
