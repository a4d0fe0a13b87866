import { useAnimatedStyle } from 'react-native-reanimated';
import { BACKDROP_MAX_OPACITY, type ModalMotionValues } from './modal-motion-values';
import type { ResolvedMotionPreset } from './modal-rules';

function clampToUnit(value: number): number {
  'worklet';
  return Math.min(Math.max(value, 0), 1);
}

interface ModalLook {
  preset: ResolvedMotionPreset;
  keyboardLinked: boolean;
  windowHeight: number;
}

export function useModalAnimatedStyles(
  values: ModalMotionValues,
  { preset, keyboardLinked, windowHeight }: ModalLook,
) {
  const { sheetTranslateY, contentHeight, contentOpacity, contentScale, backdropOpacity } = values;
  const { keyboardCloseCycle, keyboardFrameHeight, keyboardFrameProgress } = values;

  const contentAnimatedStyle = useAnimatedStyle(() => {
    if (preset === 'none') return { opacity: 1 };
    if (preset === 'fade') return { opacity: contentOpacity.get() };
    if (preset === 'scale') {
      return { opacity: contentOpacity.get(), transform: [{ scale: contentScale.get() }] };
    }
    if (!keyboardLinked) return { opacity: 1, transform: [{ translateY: sheetTranslateY.get() }] };
    const hidden = keyboardCloseCycle.get() === 0 ? 0 : 1 - clampToUnit(keyboardFrameProgress.get());
    const sunkBy = hidden * Math.max(contentHeight.get(), 1);
    const keyboardHeight = keyboardFrameHeight.get();
    return {
      opacity: 1,
      // Above the keyboard, a tall sheet would otherwise extend beyond the top of the screen.
      maxHeight: windowHeight - keyboardHeight,
      transform: [{ translateY: sunkBy - keyboardHeight }],
    };
  });

  const backdropAnimatedStyle = useAnimatedStyle(() => {
    if (keyboardLinked) {
      const shown = keyboardCloseCycle.get() === 0 ? 1 : clampToUnit(keyboardFrameProgress.get());
      return { opacity: shown * BACKDROP_MAX_OPACITY };
    }
    if (preset !== 'sheet') return { opacity: backdropOpacity.get() };
    const moved = Math.abs(sheetTranslateY.get()) / Math.max(contentHeight.get(), 1);
    return { opacity: (1 - clampToUnit(moved)) * BACKDROP_MAX_OPACITY };
  });

  return { contentAnimatedStyle, backdropAnimatedStyle };
}
