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
  // Feedback is an extra: a phone that can't vibrate must not disturb what the touch is for.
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

/** Short vibrations by meaning; all silent while the user has switched them off. The record never changes. */
export const useHaptic = () => haptic;
