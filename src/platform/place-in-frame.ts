export interface Point {
  x: number;
  y: number;
}

interface Size {
  width: number;
  height: number;
}

/** Where a picture's point is seen when the picture fills a frame, and is cut where it has other proportions. */
export function placeInFrame({ x, y }: Point, picture: Size, frame: Size): Point {
  const scale = Math.max(frame.width / picture.width, frame.height / picture.height);
  return {
    x: (frame.width - picture.width * scale) / 2 + x * scale,
    y: (frame.height - picture.height * scale) / 2 + y * scale,
  };
}
