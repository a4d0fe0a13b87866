import type { PressableProps } from 'react-native';

type PressableState = Parameters<Extract<PressableProps['children'], (...state: never) => unknown>>[0];

/** The touch on a pressable, for its parts, which can't feel it themselves. */
export const interactionOf = (state: PressableState & { hovered?: boolean }) => ({
  pressed: state.pressed,
  // Only the browser's pressable knows a pointer above it.
  hovered: state.hovered ?? false,
});
