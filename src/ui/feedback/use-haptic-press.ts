import type { GestureResponderEvent } from 'react-native';
import { useHaptic } from './use-haptic';

type PressHandler = ((event: GestureResponderEvent) => void) | null;

/** The caller's press handler with the button feedback before it. */
export function useHapticPress(onPress?: PressHandler) {
  const { buttonPress } = useHaptic();
  if (!onPress) return undefined;
  return (event: GestureResponderEvent) => {
    buttonPress();
    onPress(event);
  };
}
