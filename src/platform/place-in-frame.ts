export interface Point {
  x: number;
  y: number;
}

interface Size {
  width: number;
  height: number;
}

/** Converts a point of a picture to coordinates of the frame that the picture fills, cropped to its proportions. */
export function placeInFrame({ x, y }: Point, picture: Size, frame: Size): Point {
  const scale = Math.max(frame.width / picture.width, frame.height / picture.height);
  return {
    x: (frame.width - picture.width * scale) / 2 + x * scale,
    y: (frame.height - picture.height * scale) / 2 + y * scale,
  };
}
