import { useEffect, useRef } from 'react';
import { useStableCallback } from './use-stable-callback';

type MultiTapOptions = {
  count?: number;
  /** The longest pause between two taps of one run, in milliseconds. */
  resetTimeout?: number;
  onTrigger?: () => void;
};

/** A tap handler that acts on the last of several quick taps: for entries that nobody finds by chance. */
export function useMultiTap({ count = 6, resetTimeout = 2000, onTrigger }: MultiTapOptions = {}) {
  const taps = useRef(0);
  const resetTimer = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(() => () => clearTimeout(resetTimer.current), []);

  return useStableCallback(() => {
    clearTimeout(resetTimer.current);
    taps.current += 1;
    if (taps.current >= count) {
      taps.current = 0;
      onTrigger?.();
      return;
    }
    resetTimer.current = setTimeout(() => {
      taps.current = 0;
    }, resetTimeout);
  });
}
