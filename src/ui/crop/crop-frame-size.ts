import { fitInto, type Size } from '@/core/helpers/fit-into';

/** Smallest side that a frame can be resized to, in screen points. */
export const MIN_CROP_SIZE = 80;
/** Distance between the frame and the edge of the crop area, in screen points. */
export const CROP_PADDING = 16;
/** Default maximum zoom, relative to the zoom at which the picture just covers the frame. */
export const MAX_CROP_SCALE = 10;

export interface FrameLimits {
  min: Size;
  max: Size;
}

const floorSize = ({ width, height }: Size): Size => ({
  width: Math.floor(width),
  height: Math.floor(height),
});

/** Returns the largest frame with the given width / height ratio that fits into the container, in whole points. */
export function calculateCropSize(
  ratio: number,
  containerWidth: number,
  containerHeight: number,
  padding = CROP_PADDING,
): Size {
  const width = containerWidth - 2 * padding;
  const height = containerHeight - 2 * padding;
  const isWide = width / ratio <= height;
  return floorSize(isWide ? { width, height: width / ratio } : { width: height * ratio, height });
}

export function getFrameLimits(picture: Size, container: Size): FrameLimits {
  const fit = floorSize(fitInto(container, picture));
  const max = { width: Math.max(1, fit.width), height: Math.max(1, fit.height) };
  const getMin = (most: number) => Math.min(most, Math.max(MIN_CROP_SIZE, Math.floor(most * 0.6)));
  return { min: { width: getMin(max.width), height: getMin(max.height) }, max };
}

/** Scales a frame down until it fits into the picture, keeping its ratio. */
export function fitFrame(frame: Size, { max }: FrameLimits): Size {
  const scale = Math.min(max.width / frame.width, max.height / frame.height, 1);
  const { width, height } = floorSize({ width: frame.width * scale, height: frame.height * scale });
  return { width: Math.max(1, width), height: Math.max(1, height) };
}
