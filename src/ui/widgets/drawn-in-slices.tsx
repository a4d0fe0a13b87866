import { type ReactNode, useDeferredValue } from 'react';

/**
 * Draws its children for the first time in slices, a moment after itself: a sheet or a screen full of widgets
 * then holds up neither the press that opens it nor the frames of its own entrance.
 */
export const DrawnInSlices = ({ children }: { children?: ReactNode }) =>
  useDeferredValue(true, false) ? children : null;
