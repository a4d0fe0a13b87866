import { useRef } from 'react';
import { type GestureResponderEvent, Platform } from 'react-native';

/** A shorter pull is a slip of the finger. */
const PULL_DISTANCE = 64;

/** The element around a scrollable, as the browser has it. */
interface ScrollableFrame {
  firstElementChild?: { scrollTop: number } | null;
}

const isAtTop = ({ currentTarget }: GestureResponderEvent) =>
  (currentTarget as unknown as ScrollableFrame).firstElementChild?.scrollTop === 0;

const fingerAt = ({ nativeEvent }: GestureResponderEvent) => nativeEvent.changedTouches[0]?.pageY ?? 0;

/** A browser has no pull-to-refresh inside a page: these handlers feel a finger that draws a list's top down. */
export function useTouchPull(onPull: () => unknown) {
  const startedAt = useRef<number>(undefined);
  if (Platform.OS !== 'web') return undefined;
  return {
    onTouchStart: (event: GestureResponderEvent) => {
      startedAt.current = isAtTop(event) ? fingerAt(event) : undefined;
    },
    onTouchEnd: (event: GestureResponderEvent) => {
      const start = startedAt.current;
      if (start !== undefined && isAtTop(event) && fingerAt(event) - start >= PULL_DISTANCE) onPull();
    },
  };
}
