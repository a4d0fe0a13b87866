import type { Size } from '../helpers/fit-into';

/** Part of a picture, in pixels from its top left corner. */
export interface CropRect extends Size {
  originX: number;
  originY: number;
}

const clamp = (value: number, low: number, high: number) => Math.max(low, Math.min(value, high));

/** Rounds outwards to whole pixels and limits the rectangle to the picture. Each side is at least 1 px. */
export function clampCropRectToImage(rect: CropRect, image: Size): CropRect {
  const left = clamp(rect.originX, 0, image.width - 1);
  const top = clamp(rect.originY, 0, image.height - 1);
  const right = Math.max(left + 1, Math.min(rect.originX + rect.width, image.width));
  const bottom = Math.max(top + 1, Math.min(rect.originY + rect.height, image.height));
  const originX = Math.floor(left);
  const originY = Math.floor(top);
  return {
    originX,
    originY,
    width: Math.max(1, Math.ceil(right) - originX),
    height: Math.max(1, Math.ceil(bottom) - originY),
  };
}
