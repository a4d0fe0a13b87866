import { memo, type ReactNode } from 'react';

interface KeptWhileLeavingProps {
  isLeaving: boolean;
  children?: ReactNode;
}

/**
 * Keeps the last content while a modal closes. The owner has often cleared its data by then, and rendering again would
 * delay the animation.
 */
export const KeptWhileLeaving = memo(
  ({ children }: KeptWhileLeavingProps) => children,
  (_, next) => next.isLeaving,
);
