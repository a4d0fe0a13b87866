import { useRef, useState } from 'react';
import { type IsMounted, useIsMounted } from './use-is-mounted';
import { useStableCallback } from './use-stable-callback';

/** Ignores further presses while the first one's work is still running. */
export function useSingleRun() {
  const [isRunning, setIsRunning] = useState(false);
  const isTaken = useRef(false);
  const isMounted = useIsMounted();

  const run = useStableCallback(async (work: (isMounted: IsMounted) => Promise<void>): Promise<void> => {
    if (isTaken.current) return;
    isTaken.current = true;
    setIsRunning(true);
    try {
      await work(isMounted);
    } finally {
      isTaken.current = false;
      setIsRunning(false);
    }
  });
  return { isRunning, run };
}
