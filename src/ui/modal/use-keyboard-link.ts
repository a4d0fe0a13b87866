import { useKeyboardHandler } from 'react-native-keyboard-controller';
import { useAnimatedReaction } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import type { ModalMotionValues } from './modal-motion-values';

/** Lets a sheet ride on the keyboard frame by frame, and ends its closing when the keyboard has gone. */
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
