import { useRef, useState } from 'react';
import { type IsShown, useIsShown } from './use-is-shown';
import { useStableCallback } from './use-stable-callback';

/** Ignores further presses while the first one's work is still running. */
export function useSingleRun() {
  const [isRunning, setIsRunning] = useState(false);
  const isTaken = useRef(false);
  const isShown = useIsShown();

  const run = useStableCallback(async (work: (isShown: IsShown) => Promise<void>): Promise<void> => {
    if (isTaken.current) return;
    isTaken.current = true;
    setIsRunning(true);
    try {
      await work(isShown);
    } finally {
      isTaken.current = false;
      setIsRunning(false);
    }
  });
  return { isRunning, run };
}
