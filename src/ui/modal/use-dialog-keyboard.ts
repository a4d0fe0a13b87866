import { useEffect, useEffectEvent, useState } from 'react';
import { Platform } from 'react-native';
import type { ViewRef } from './coverable-view';

const isBrowser = Platform.OS === 'web';

/** Returns a function that restores the current keyboard focus. Does nothing on phones. */
export function rememberFocus(): () => void {
  if (!isBrowser) return () => undefined;
  const focused = document.activeElement;
  // Delayed, because the page below can't take the focus before it is uncovered.
  return () =>
    void setTimeout(() => focused instanceof HTMLElement && focused.focus({ preventScroll: true }));
}

interface DialogKeyboardOptions {
  onEscape: () => void;
  isCovered: boolean;
  isClosing: boolean;
}

/**
 * In a browser, moves the keyboard focus into the dialog, restores it when the dialog closes, and calls `onEscape` for
 * the Escape key.
 */
export function useDialogKeyboard(
  dialog: ViewRef,
  { onEscape, isCovered, isClosing }: DialogKeyboardOptions,
): void {
  const leave = useEffectEvent(onEscape);
  const [restoreFocus] = useState(rememberFocus);

  useEffect(() => {
    const element: unknown = dialog.current;
    if (!isBrowser || isClosing || !(element instanceof HTMLElement)) return;
    // Delayed to the next frame, because focusing makes the browser lay out the whole dialog.
    const frame = requestAnimationFrame(() => {
      // A field with `autoFocus` keeps the focus.
      if (!element.contains(document.activeElement)) element.focus({ preventScroll: true });
    });
    return () => {
      cancelAnimationFrame(frame);
      restoreFocus();
    };
  }, [dialog, restoreFocus, isClosing]);

  useEffect(() => {
    if (!isBrowser || isCovered) return;
    const onKeyDown = ({ key, keyCode, isComposing }: KeyboardEvent) => {
      // While an input method composes text, Escape only discards that text. Safari shows this only by the code 229.
      if (key === 'Escape' && !isComposing && keyCode !== 229) leave();
    };
    // In the capture phase, because text fields stop the propagation of their key events.
    document.addEventListener('keydown', onKeyDown, true);
    return () => document.removeEventListener('keydown', onKeyDown, true);
  }, [isCovered]);
}
