import { type ReactNode, type Ref, useImperativeHandle } from 'react';
import { Box } from '../kit/box';
import { useBackPress } from '../modal/use-back-press';
import { useStableCallback } from './use-stable-callback';

type FullScreenOverlayOptions = {
  /** Where the owner takes the overlay away; it never goes by itself. */
  onClose?: () => void;
} & IgnoredOptions;

/** Taken and not heeded: this layer neither slides in nor can be swiped away. */
type IgnoredOptions = {
  swipeEnabled?: boolean;
  swipeThreshold?: number;
  velocityThreshold?: number;
  animationDuration?: number;
  enterAnimated?: boolean;
};

/** An overlay's closing: `close` stays the same function, and the phone's back button calls it. */
export function useFullScreenOverlay({ onClose }: FullScreenOverlayOptions = {}) {
  const close = useStableCallback(() => onClose?.());
  useBackPress(() => {
    close();
    return true;
  });
  return { close };
}

type FullScreenOverlayProps = FullScreenOverlayOptions & {
  ref?: Ref<{ close: () => void }>;
  children?: ReactNode;
};

/** A layer over everything else on the screen. */
export function FullScreenOverlay({ ref, children, ...options }: FullScreenOverlayProps) {
  const { close } = useFullScreenOverlay(options);
  useImperativeHandle(ref, () => ({ close }), [close]);
  return <Box className="absolute inset-0 z-100 bg-base-bg">{children}</Box>;
}
