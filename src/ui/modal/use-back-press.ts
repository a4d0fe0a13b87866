import { useEffect, useEffectEvent } from 'react';
import { BackHandler, Platform } from 'react-native';

/** Asks `answer` first whenever the phone's back button is pressed; gives the function that ends this. */
export function listenToBackPress(answer: () => boolean): () => void {
  // A browser has no such button, and its stand-in complains when asked.
  if (Platform.OS === 'web') return () => {};
  const subscription = BackHandler.addEventListener('hardwareBackPress', answer);
  return () => subscription.remove();
}

/** Asks `onBack` first whenever the phone's back button is pressed; true keeps the press from going further. */
export function useBackPress(onBack: () => boolean, enabled = true): void {
  const answer = useEffectEvent(onBack);

  useEffect(() => (enabled ? listenToBackPress(() => answer()) : undefined), [enabled]);
}
