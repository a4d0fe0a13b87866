import { useMemo } from 'react';
import { Dimensions, StatusBar, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { ModalPlacement, ModalSize } from './modal-rules';

const minHeights: Partial<Record<string, number>> = { sm: 190, md: 360, lg: 560 };
const HEADER_HEIGHT = 88;
const FOOTER_HEIGHT = 88;
/** Less than `HEADER_HEIGHT`, because header and body share a padding. */
const HEADER_ABOVE_BODY = 72;

interface ModalStyleOptions {
  size?: ModalSize;
  placement?: ModalPlacement;
}

/** Returns the dimensions of a modal's panel and its parts. */
export function useModalStyle({ size, placement }: ModalStyleOptions) {
  const window = useWindowDimensions();
  const { top } = useSafeAreaInsets();

  return useMemo(() => {
    const inset = placement === 'bottom' ? 0 : 4;
    const hiddenByStatusBar = Dimensions.get('screen').height - window.height;
    const reachesUnderStatusBar = hiddenByStatusBar < (StatusBar.currentHeight ?? 0) + 1;
    const fullHeight = reachesUnderStatusBar ? window.height - top - 2 * inset : window.height;

    const isFull = size === 'full';
    const minHeight = isFull ? fullHeight : (minHeights[size ?? 'md'] ?? 360);
    const height = isFull ? fullHeight : undefined;
    return {
      modalContentStyle: { minHeight, height, marginTop: isFull && reachesUnderStatusBar ? top : 0 },
      defaultHeaderHeight: HEADER_HEIGHT,
      defaultBodyHeight: (height ?? minHeight) - HEADER_ABOVE_BODY - FOOTER_HEIGHT,
      defaultFooterHeight: FOOTER_HEIGHT,
      defaultBodyWidth: window.width - 2 * inset - 2,
      bodyPadding: 16,
      /** Keeps the header of a tall panel on the screen. */
      maxHeight: fullHeight,
    };
  }, [window.height, window.width, top, size, placement]);
}
