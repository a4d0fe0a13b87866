import { useRef, useState } from 'react';
import { type IsShown, useIsShown } from './use-is-shown';
import { useStableCallback } from './use-stable-callback';

/** Runs one piece of work at a time: a second press while it runs is as good as none. */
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
