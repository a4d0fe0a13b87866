import { memo, type ReactNode } from 'react';

interface FrozenWhileClosingProps {
  isClosing: boolean;
  children?: ReactNode;
}

/**
 * Keeps the last content while a modal closes. The owner has often cleared its data by then, and rendering again would
 * delay the animation.
 */
export const FrozenWhileClosing = memo(
  ({ children }: FrozenWhileClosingProps) => children,
  (_, next) => next.isClosing,
);
