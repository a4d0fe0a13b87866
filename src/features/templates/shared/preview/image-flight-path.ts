import { fitInto, type Size } from '@/core/helpers/fit-into';
import type { PictureMeasurement } from '@/ui/pictures/picture-button';

export interface Place extends Size {
  x: number;
  y: number;
}

export interface PreviewRoom {
  windowWidth: number;
  /** Distance between the top of the screen and the area for the picture. */
  top: number;
  /** Size of the area for the picture, which ends above the hint. */
  width: number;
  height: number;
}

const DEFAULT_HEIGHT = 250;
const SLIDE = 20;

/** Measured distance of an open picture from its calculated position. The same for all pictures on a phone. */
export const restingOffset = { x: 0, y: 0 };

/** Returns the picture's final position in the modal, centered in its area. */
export function resolveRestingPlace(room: PreviewRoom, resolution?: Size): Place {
  const size = resolution ? fitInto(room, resolution) : { width: room.width, height: DEFAULT_HEIGHT };
  return {
    ...size,
    x: (room.windowWidth - size.width) / 2,
    y: room.top + (room.height - size.height) / 2,
  };
}

/** The animation starts at the pressed picture or, if that is off screen, slightly above the final position. */
export function resolveStartingPlace(
  { pageX, pageY, width, height }: PictureMeasurement,
  restingPlace: Place,
  windowHeight: number,
): Place {
  const isOnScreen = pageY + height > 0 && pageY < windowHeight;
  if (isOnScreen) return { x: pageX, y: pageY, width, height };
  return { ...restingPlace, y: Math.max(restingPlace.y - SLIDE, 0) };
}
