import { useRef } from 'react';
import { type GestureResponderEvent, Platform } from 'react-native';

/** In pixels. A shorter pull is accidental. */
const MIN_PULL_DISTANCE = 64;

/** The DOM element around a scroll view. */
interface ScrollableFrame {
  firstElementChild?: { scrollTop: number } | null;
}

const isAtTop = ({ currentTarget }: GestureResponderEvent) =>
  (currentTarget as unknown as ScrollableFrame).firstElementChild?.scrollTop === 0;

const fingerAt = ({ nativeEvent }: GestureResponderEvent) => nativeEvent.changedTouches[0]?.pageY ?? 0;

/** Detects pull-to-refresh by touch events in a browser, which doesn't support it inside a page. */
export function useWebPullToRefresh(onPull: () => unknown) {
  const startedAt = useRef<number>(undefined);
  if (Platform.OS !== 'web') return undefined;
  return {
    onTouchStart: (event: GestureResponderEvent) => {
      startedAt.current = isAtTop(event) ? fingerAt(event) : undefined;
    },
    onTouchEnd: (event: GestureResponderEvent) => {
      const start = startedAt.current;
      if (start !== undefined && isAtTop(event) && fingerAt(event) - start >= MIN_PULL_DISTANCE) onPull();
    },
  };
}
