import { useCallback } from 'react';
import { Extrapolation, interpolate, useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { useHeaderStyle } from '../widgets/use-header-style';

const FADED_AT = 50;

/** Returns a style that fades the header out while the content scrolls. */
export function useHeaderDynamicVisible({ scrollOffset = 200 }: { scrollOffset?: number } = {}) {
  const { headerTop } = useHeaderStyle();
  const position = useSharedValue(0);

  const headerContainerStyle = useAnimatedStyle(() => ({
    opacity: interpolate(position.get(), [0, FADED_AT], [1, 0], Extrapolation.CLAMP),
    paddingTop: interpolate(position.get(), [0, scrollOffset], [headerTop, 0], Extrapolation.CLAMP),
  }));
  const onScroll = useCallback((y: number) => position.set(y), [position]);

  return { headerContainerStyle, onScroll };
}
