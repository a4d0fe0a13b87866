import type { PressableProps } from 'react-native';

type PressableState = Parameters<Extract<PressableProps['children'], (...state: never) => unknown>>[0];

/** Returns the press and hover state of a `Pressable`, to pass on to its children. */
export const interactionOf = (state: PressableState & { hovered?: boolean }) => ({
  pressed: state.pressed,
  // Only set in a browser.
  hovered: state.hovered ?? false,
});
