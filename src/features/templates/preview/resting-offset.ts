/** How far pictures were found from where they were expected to rest; the same for all of them on one phone. */
export const restingOffset = { x: 0, y: 0 };
