import { fitInto, type Size } from '@/core/helpers/fit-into';
import type { PictureMeasurement } from '@/ui/pictures/picture-button';

export interface Place extends Size {
  x: number;
  y: number;
}

/** How the modal's body is laid out. */
export interface PreviewRoom {
  windowWidth: number;
  /** Where the body begins, from the top of the screen. */
  top: number;
  /** The room for the picture, above the hint. */
  width: number;
  height: number;
}

/** Used when the picture's size is unknown. */
const HEIGHT_WITHOUT_SHAPE = 250;
const SLIDE = 20;

/** Where the picture comes to rest: in the middle of its room. */
export function resolveRestingPlace(room: PreviewRoom, resolution?: Size): Place {
  const size = resolution ? fitInto(room, resolution) : { width: room.width, height: HEIGHT_WITHOUT_SHAPE };
  return {
    ...size,
    x: (room.windowWidth - size.width) / 2,
    y: room.top + (room.height - size.height) / 2,
  };
}

/** Where the picture grows from. One that was scrolled off the screen slides a little into place instead. */
export function resolveStartingPlace(
  { pageX, pageY, width, height }: PictureMeasurement,
  restingPlace: Place,
  windowHeight: number,
): Place {
  const isOnScreen = pageY + height > 0 && pageY < windowHeight;
  if (isOnScreen) return { x: pageX, y: pageY, width, height };
  return { ...restingPlace, y: Math.max(restingPlace.y - SLIDE, 0) };
}
