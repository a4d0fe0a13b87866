import { useIsFocused, usePreventRemove } from 'expo-router';
import { useBackPress } from '../modal/use-back-press';

/** Asks before the screen is left, whichever way the user takes. */
export function useLeaveGuard(isArmed: boolean, ask: () => void): void {
  usePreventRemove(isArmed, ask);
  useBackPress(
    () => {
      if (isArmed) ask();
      return isArmed;
    },
    // A screen that lies above this one goes without a question.
    useIsFocused(),
  );
}
