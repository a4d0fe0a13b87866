import {
  ImpactFeedbackStyle,
  impactAsync,
  NotificationFeedbackType,
  notificationAsync,
  selectionAsync,
} from 'expo-haptics';
import { useAppStore } from '@/core/stores/app-store';

const feedback = (play: () => Promise<void>) => () => {
  if (!useAppStore.getState().hapticsEnabled) return;
  // Rejects on a phone that can't vibrate, which must not affect the press.
  play().catch(() => undefined);
};

const haptic = {
  buttonPress: feedback(() => impactAsync(ImpactFeedbackStyle.Light)),
  light: feedback(selectionAsync),
  success: feedback(() => notificationAsync(NotificationFeedbackType.Success)),
  error: feedback(() => notificationAsync(NotificationFeedbackType.Error)),
  warning: feedback(() => notificationAsync(NotificationFeedbackType.Warning)),
  refreshEnd: feedback(() => impactAsync(ImpactFeedbackStyle.Soft)),
};

/** Returns vibrations by purpose. They do nothing while the user has vibrations switched off. The object is stable. */
export const useHaptic = () => haptic;
