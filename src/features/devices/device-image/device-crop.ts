import type { Size } from '@/core/helpers/fit-into';
import { MAX_CROP_SCALE } from '@/ui/crop/crop-frame-size';

/** Swaps the device's width and height if that matches the `ratio` (width / height) of the frame better. */
export function getDeviceTargetResolution(device: Size, ratio: number): Size {
  const swapped = { width: device.height, height: device.width };
  const distance = ({ width, height }: Size) => Math.abs(ratio - width / height);
  return distance(swapped) < distance(device) ? swapped : device;
}

export interface CropQualityLimit {
  /** Maximum zoom at which the cropped part has at least as many pixels as the screen. Never below 1. */
  maxScale: number;
  requiresUpscaling: boolean;
}

export function getDeviceCropQualityLimit(picture: Size, target: Size): CropQualityLimit {
  const scale = Math.min(picture.width / target.width, picture.height / target.height);
  return { maxScale: Math.max(1, Math.min(MAX_CROP_SCALE, scale)), requiresUpscaling: scale < 1 };
}
