import { useIsFocused, usePreventRemove } from 'expo-router';
import { useBackPress } from '../modal/use-back-press';

/** While `isArmed`, every attempt to leave the screen calls `ask` instead. */
export function useLeaveGuard(isArmed: boolean, ask: () => void): void {
  usePreventRemove(isArmed, ask);
  useBackPress(
    () => {
      if (isArmed) ask();
      return isArmed;
    },
    // A screen above this one can be left without asking.
    useIsFocused(),
  );
}
