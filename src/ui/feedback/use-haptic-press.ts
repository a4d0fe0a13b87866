import type { GestureResponderEvent } from 'react-native';
import { useHaptic } from './use-haptic';

type PressHandler = ((event: GestureResponderEvent) => void) | null;

/** Adds haptic feedback to a press handler. */
export function useHapticPress(onPress?: PressHandler) {
  const { buttonPress } = useHaptic();
  if (!onPress) return undefined;
  return (event: GestureResponderEvent) => {
    buttonPress();
    onPress(event);
  };
}
