import { useEffect, useEffectEvent } from 'react';
import { BackHandler, Platform } from 'react-native';

/**
 * Calls `onBack` when the phone's back button is pressed. True prevents other handlers from being called. Returns a
 * function that removes the listener.
 */
export function listenToBackPress(onBack: () => boolean): () => void {
  // React Native Web logs an error when `BackHandler` is used.
  if (Platform.OS === 'web') return () => {};
  const subscription = BackHandler.addEventListener('hardwareBackPress', onBack);
  return () => subscription.remove();
}

/** Calls `onBack` when the phone's back button is pressed. True prevents other handlers from being called. */
export function useBackPress(onBack: () => boolean, enabled = true): void {
  const callLatest = useEffectEvent(onBack);

  useEffect(() => (enabled ? listenToBackPress(() => callLatest()) : undefined), [enabled]);
}
