import { useIsFocused } from 'expo-router';
import { useBackPress } from '@/ui/modal/use-back-press';

/** Makes the phone's back button return to the previous step. On the first step it leaves the screen as usual. */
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
