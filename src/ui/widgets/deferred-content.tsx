import { type ReactNode, useDeferredValue } from 'react';

/**
 * Renders its children in a deferred, interruptible render after its own. A sheet or screen full of widgets then delays
 * neither the press that opens it nor its opening animation.
 */
export const DeferredContent = ({ children }: { children?: ReactNode }) =>
  useDeferredValue(true, false) ? children : null;
