/** Measured distance of an open picture from its calculated position. The same for all pictures on a phone. */
export const restingOffset = { x: 0, y: 0 };
