import { useIsFocused } from 'expo-router';
import { useBackPress } from '@/ui/modal/use-back-press';

/** The phone's back button leads to the step before; on the first step it leaves the screen, as everywhere. */
export function useStepBack(currentStep: number, prevStep: () => void): void {
  const isFocused = useIsFocused();
  useBackPress(
    () => {
      prevStep();
      return true;
    },
    isFocused && currentStep > 0,
  );
}
