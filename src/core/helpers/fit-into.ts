export interface Size {
  width: number;
  height: number;
}

/** The largest size in the shape of `picture` that has room in `box`. */
export function fitInto(box: Size, picture: Size): Size {
  const scale = Math.min(box.width / picture.width, box.height / picture.height);
  return { width: picture.width * scale, height: picture.height * scale };
}
