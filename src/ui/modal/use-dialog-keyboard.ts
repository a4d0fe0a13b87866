import { useEffect, useEffectEvent, useState } from 'react';
import { Platform } from 'react-native';
import type { ViewRef } from './coverable-view';

const isBrowser = Platform.OS === 'web';

/** Remembers what has the keyboard's focus; gives the function that gives it back. */
export function rememberFocus(): () => void {
  if (!isBrowser) return () => undefined;
  const focused = document.activeElement;
  // The page beneath takes the focus again only after it has been uncovered.
  return () =>
    void setTimeout(() => focused instanceof HTMLElement && focused.focus({ preventScroll: true }));
}

interface DialogKeyboardOptions {
  onEscape: () => void;
  isCovered: boolean;
  isLeaving: boolean;
}

/**
 * In the browser: takes the keyboard's focus into the dialog, gives it back when the dialog goes, and lets
 * Escape do what the back button does on the phone.
 */
export function useDialogKeyboard(
  dialog: ViewRef,
  { onEscape, isCovered, isLeaving }: DialogKeyboardOptions,
): void {
  const leave = useEffectEvent(onEscape);
  const [giveFocusBack] = useState(rememberFocus);

  useEffect(() => {
    const element: unknown = dialog.current;
    if (!isBrowser || isLeaving || !(element instanceof HTMLElement)) return;
    // Together with the next frame, as the browser has to lay out the whole dialog for it.
    const frame = requestAnimationFrame(() => {
      // A field that asked for the focus keeps it.
      if (!element.contains(document.activeElement)) element.focus({ preventScroll: true });
    });
    return () => {
      cancelAnimationFrame(frame);
      giveFocusBack();
    };
  }, [dialog, giveFocusBack, isLeaving]);

  useEffect(() => {
    if (!isBrowser || isCovered) return;
    const onKeyDown = (event: KeyboardEvent) => event.key === 'Escape' && leave();
    // On the way down, as text fields keep their keys to themselves on the way up.
    document.addEventListener('keydown', onKeyDown, true);
    return () => document.removeEventListener('keydown', onKeyDown, true);
  }, [isCovered]);
}
