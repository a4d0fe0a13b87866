import { useKeyboardHandler } from 'react-native-keyboard-controller';
import { useAnimatedReaction } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import type { ModalMotionValues } from './modal-motion-values';

/** Moves a sheet with the keyboard, frame by frame. Calls `finishClose` when the keyboard has closed. */
export function useKeyboardLink(
  values: ModalMotionValues,
  linked: boolean,
  finishClose: (cycle: number) => void,
): void {
  const { keyboardCloseCycle, keyboardFrameHeight, keyboardFrameProgress } = values;

  const follow = (frame: { height: number; progress: number }) => {
    'worklet';
    if (!linked) return;
    keyboardFrameHeight.set(frame.height);
    keyboardFrameProgress.set(frame.progress);
  };
  useKeyboardHandler({ onMove: follow, onInteractive: follow, onEnd: follow }, [linked]);

  useAnimatedReaction(
    () => (linked && keyboardFrameProgress.get() <= 0.001 ? keyboardCloseCycle.get() : 0),
    (closing, previous) => {
      if (closing !== 0 && closing !== previous) scheduleOnRN(finishClose, closing);
    },
  );
}
