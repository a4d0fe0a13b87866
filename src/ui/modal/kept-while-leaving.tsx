import { memo, type ReactNode } from 'react';

interface KeptWhileLeavingProps {
  isLeaving: boolean;
  children?: ReactNode;
}

/**
 * A modal goes as the user saw it last: its owner has often cleared by then what stood in it, and drawing it
 * all anew would only hold up its way out.
 */
export const KeptWhileLeaving = memo(
  ({ children }: KeptWhileLeavingProps) => children,
  (_, next) => next.isLeaving,
);
