export interface Size {
  width: number;
  height: number;
}

/** The largest size in the shape of `picture` that has room in `box`. */
export function fitInto(box: Size, picture: Size): Size {
  const scale = Math.min(box.width / picture.width, box.height / picture.height);
  return { width: picture.width * scale, height: picture.height * scale };
}

const ROUNDING = 0.03;

/**
 * Whether these are sizes of one picture. A phone reads it only as large as it's shown, in whole pixels: taken for
 * another shape each time, it would be laid out and read again without end.
 */
export const hasSameShape = (a: Size, b: Size): boolean =>
  Math.abs((a.width * b.height) / (a.height * b.width) - 1) < ROUNDING;
