import { fitInto, type Size } from '@/core/helpers/fit-into';

/** Screen points: the smallest side that a frame can be pulled to. */
export const MIN_CROP_SIZE = 80;
/** Screen points between a frame of a fixed ratio and the edge of the crop area. */
export const CROP_PADDING = 16;
/** How far a picture can be zoomed into. */
export const MAX_CROP_SCALE = 10;

/** How far a frame of the user's own making can be pulled. */
export interface FrameLimits {
  min: Size;
  max: Size;
}

const floorSize = ({ width, height }: Size): Size => ({
  width: Math.floor(width),
  height: Math.floor(height),
});

/** The largest frame of a ratio that fits into the area; whole points. */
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

/** A frame of a fixed ratio never reaches beyond the fitted picture. */
export function fitFrame(frame: Size, { max }: FrameLimits): Size {
  const scale = Math.min(max.width / frame.width, max.height / frame.height, 1);
  const { width, height } = floorSize({ width: frame.width * scale, height: frame.height * scale });
  return { width: Math.max(1, width), height: Math.max(1, height) };
}
