import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { type LayoutChangeEvent, useWindowDimensions } from 'react-native';
import { KeyboardController } from 'react-native-keyboard-controller';
import { useStableCallback } from '../widgets/use-stable-callback';
import {
  animateIn,
  animateOut,
  getHiddenSheetOffset,
  showAtOnce,
  useModalMotionValues,
} from './modal-motion-values';
import type { ModalPlacement, ResolvedMotionPreset } from './modal-rules';
import { useDragToClose } from './use-drag-to-close';
import { useKeyboardLink } from './use-keyboard-link';
import { useModalAnimatedStyles } from './use-modal-animated-styles';

export interface ModalMotionOptions {
  visible: boolean;
  preset: ResolvedMotionPreset;
  placement: ModalPlacement;
  dragEnabled: boolean;
  /** The panel goes up and down with the keyboard, and a closing takes the keyboard along. */
  keyboardAvoiding: boolean;
  fullScreen: boolean;
  /** Asked when a drag wants to close the modal; true when the close goes ahead. */
  onRequestClose: () => boolean;
  /** Called once per closing, after its animation. */
  onClosed?: () => void;
}

export function useModalMotion(options: ModalMotionOptions) {
  const { visible, preset, placement, dragEnabled, keyboardAvoiding, fullScreen } = options;
  const { height: windowHeight } = useWindowDimensions();
  const [isOpen, setIsOpen] = useState(visible);
  const values = useModalMotionValues(preset, placement, windowHeight);
  const keyboardLinked = keyboardAvoiding && preset === 'sheet' && placement === 'bottom' && !dragEnabled;

  const latest = useRef(options);
  useLayoutEffect(() => {
    latest.current = options;
  });

  // Every opening and every closing has its own number: an animation that ends late changes nothing.
  const cycle = useRef(0);
  const finishedCycle = useRef<number>(undefined);
  const [finishClose] = useState(() => (closing: number) => {
    if (closing !== cycle.current || latest.current.visible || closing === finishedCycle.current) return;
    finishedCycle.current = closing;
    values.committingClose.set(false);
    values.gestureVelocityY.set(0);
    setIsOpen(false);
    latest.current.onClosed?.();
  });

  // What moves before anybody can see it would be seen to jump.
  const isDrawn = useRef(false);
  const open = useStableCallback(() => {
    if (!isDrawn.current) return;
    cycle.current += 1;
    finishedCycle.current = undefined;
    values.committingClose.set(false);
    values.gestureVelocityY.set(0);
    values.keyboardCloseCycle.set(0);
    if (preset === 'none' || keyboardLinked) showAtOnce(values);
    else animateIn(values, preset, fullScreen);
  });

  const close = useStableCallback(() => {
    cycle.current += 1;
    const closing = cycle.current;
    // The owner may hide the sheet under a moving finger, which then must not pull it back.
    values.committingClose.set(true);
    if (keyboardAvoiding) KeyboardController.dismiss();
    if (keyboardLinked) {
      values.keyboardCloseCycle.set(closing);
    } else if (preset === 'none') {
      values.backdropOpacity.set(0);
      values.contentOpacity.set(0);
      finishClose(closing);
    } else {
      const hiddenOffset = getHiddenSheetOffset(placement, windowHeight);
      animateOut(values, { preset, fullScreen, hiddenOffset, cycle: closing, onEnd: finishClose });
    }
  });

  useEffect(() => {
    if (visible && !isOpen) setIsOpen(true);
    else if (visible) open();
    else if (isOpen) close();
  }, [visible, isOpen, open, close]);
  const onDrawnChange = useStableCallback((drawn: boolean) => {
    isDrawn.current = drawn;
    if (visible) open();
  });

  useKeyboardLink(values, keyboardLinked, finishClose);

  return {
    isOpen,
    onDrawnChange,
    keyboardLinked,
    panGesture: useDragToClose(values, { enabled: dragEnabled && visible, latest }),
    ...useModalAnimatedStyles(values, { preset, keyboardLinked, windowHeight }),
    onContentLayout: ({ nativeEvent }: LayoutChangeEvent) => {
      if (nativeEvent.layout.height > 0) values.contentHeight.set(nativeEvent.layout.height);
    },
  };
}
