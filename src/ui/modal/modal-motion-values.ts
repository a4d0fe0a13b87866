import { Easing, type SharedValue, useSharedValue, withSpring, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import type { ModalPlacement, ResolvedMotionPreset } from './modal-rules';

export const BACKDROP_MAX_OPACITY = 0.5;
export const SHEET_SPRING = { mass: 1, damping: 22, stiffness: 240, overshootClamping: true };

const SCALE_AT_START = 0.9;
const SCALE_SPRING = { mass: 1, damping: 18, stiffness: 250, overshootClamping: true };
const FULL_SCREEN_TIMING = { duration: 260, easing: Easing.out(Easing.cubic) };
const FADE_TIMING = { duration: 250, easing: Easing.out(Easing.cubic) };

export const getHiddenSheetOffset = (placement: ModalPlacement, windowHeight: number) =>
  placement === 'top' ? -windowHeight : windowHeight;

/** Animated values of a modal's panel and backdrop. */
export interface ModalMotionValues {
  sheetTranslateY: SharedValue<number>;
  contentHeight: SharedValue<number>;
  contentOpacity: SharedValue<number>;
  contentScale: SharedValue<number>;
  backdropOpacity: SharedValue<number>;
  gestureVelocityY: SharedValue<number>;
  /** True while the sheet closes: drag gestures have no effect then. */
  committingClose: SharedValue<boolean>;
  /** For a sheet that moves with the keyboard: 0 while it is open, otherwise the cycle number of its closing. */
  keyboardCloseCycle: SharedValue<number>;
  keyboardFrameHeight: SharedValue<number>;
  keyboardFrameProgress: SharedValue<number>;
}

export function useModalMotionValues(
  preset: ResolvedMotionPreset,
  placement: ModalPlacement,
  windowHeight: number,
): ModalMotionValues {
  const fades = preset === 'fade' || preset === 'scale';
  return {
    sheetTranslateY: useSharedValue(preset === 'sheet' ? getHiddenSheetOffset(placement, windowHeight) : 0),
    contentHeight: useSharedValue(windowHeight),
    contentOpacity: useSharedValue(fades ? 0 : 1),
    contentScale: useSharedValue(preset === 'scale' ? SCALE_AT_START : 1),
    backdropOpacity: useSharedValue(preset === 'none' ? BACKDROP_MAX_OPACITY : 0),
    gestureVelocityY: useSharedValue(0),
    committingClose: useSharedValue(false),
    keyboardCloseCycle: useSharedValue(0),
    keyboardFrameHeight: useSharedValue(0),
    keyboardFrameProgress: useSharedValue(0),
  };
}

export function showAtOnce(values: ModalMotionValues): void {
  values.sheetTranslateY.set(0);
  values.contentOpacity.set(1);
  values.contentScale.set(1);
  values.backdropOpacity.set(BACKDROP_MAX_OPACITY);
}

export function animateIn(
  values: ModalMotionValues,
  preset: ResolvedMotionPreset,
  fullScreen: boolean,
): void {
  values.backdropOpacity.set(withTiming(BACKDROP_MAX_OPACITY, FADE_TIMING));
  if (preset === 'sheet') {
    values.contentOpacity.set(1);
    values.contentScale.set(1);
    values.sheetTranslateY.set(fullScreen ? withTiming(0, FULL_SCREEN_TIMING) : withSpring(0, SHEET_SPRING));
    return;
  }
  values.sheetTranslateY.set(0);
  values.contentOpacity.set(withTiming(1, FADE_TIMING));
  values.contentScale.set(preset === 'scale' ? withSpring(1, SCALE_SPRING) : 1);
}

interface ExitMotion {
  preset: ResolvedMotionPreset;
  fullScreen: boolean;
  hiddenOffset: number;
  cycle: number;
  /** Called with `cycle` unless the animation was interrupted. */
  onEnd: (cycle: number) => void;
}

export function animateOut(values: ModalMotionValues, motion: ExitMotion): void {
  const { preset, fullScreen, hiddenOffset, cycle, onEnd } = motion;
  const end = (finished?: boolean) => {
    'worklet';
    if (finished) scheduleOnRN(onEnd, cycle);
  };
  values.backdropOpacity.set(withTiming(0, FADE_TIMING));
  if (preset !== 'sheet') {
    values.contentOpacity.set(withTiming(0, FADE_TIMING, end));
    return;
  }
  // A sheet that is released while moving down keeps its speed.
  const spring = { ...SHEET_SPRING, velocity: Math.max(0, values.gestureVelocityY.get()) };
  values.sheetTranslateY.set(
    fullScreen ? withTiming(hiddenOffset, FULL_SCREEN_TIMING, end) : withSpring(hiddenOffset, spring, end),
  );
}
