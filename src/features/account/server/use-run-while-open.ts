import { useEffect, useRef, useState } from 'react';
import { useStableCallback } from '@/ui/widgets/use-stable-callback';

/**
 * Runs what belongs to a sheet or a dialog, one piece of work at a time. Whoever closes it, or leaves the screen below
 * it, has changed their mind: the attempt is aborted, as it is by a no on the way.
 */
export function useRunWhileOpen(isOpen: boolean) {
  const current = useRef<AbortController>(undefined);
  const [isRunning, setIsRunning] = useState(false);
  useEffect(() => {
    if (isOpen) return () => current.current?.abort();
  }, [isOpen]);

  const run = useStableCallback(
    async <Result>(work: (attempt: AbortController) => Promise<Result>): Promise<Result | undefined> => {
      if (current.current) return undefined;
      const attempt = new AbortController();
      const end = () => {
        if (current.current !== attempt) return;
        current.current = undefined;
        setIsRunning(false);
      };
      current.current = attempt;
      setIsRunning(true);
      attempt.signal.addEventListener('abort', end);
      return work(attempt).finally(end);
    },
  );
  return { isRunning, run };
}
