export interface Size {
  width: number;
  height: number;
}

/** Returns the largest size that fits into `box` and has the aspect ratio of `picture`. */
export function fitInto(box: Size, picture: Size): Size {
  const scale = Math.min(box.width / picture.width, box.height / picture.height);
  return { width: picture.width * scale, height: picture.height * scale };
}

const ROUNDING_TOLERANCE = 0.03;

/**
 * Ignores rounding differences. Phones decode a picture at its displayed size, rounded to whole pixels: if that counted
 * as a new aspect ratio, the picture would be laid out and decoded again endlessly.
 */
export const hasSameAspectRatio = (a: Size, b: Size): boolean =>
  Math.abs((a.width * b.height) / (a.height * b.width) - 1) < ROUNDING_TOLERANCE;
