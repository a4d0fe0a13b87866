import { useEffect, useRef, useState } from 'react';
import { useStableCallback } from './use-stable-callback';

/** Answers, after each wait, whether the component that began the work is still there to care. */
export type IsShown = () => boolean;

/** Runs one piece of work at a time: a second press while it runs is as good as none. */
export function useSingleRun() {
  const [isRunning, setIsRunning] = useState(false);
  const isTaken = useRef(false);
  const isMounted = useRef(false);
  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);

  const run = useStableCallback(async (work: (isShown: IsShown) => Promise<void>): Promise<void> => {
    if (isTaken.current) return;
    isTaken.current = true;
    setIsRunning(true);
    try {
      await work(() => isMounted.current);
    } finally {
      isTaken.current = false;
      setIsRunning(false);
    }
  });
  return { isRunning, run };
}
