import { useEffect, useRef } from 'react';

/** Hands each failure on once, also when the same one is there for many renders. */
export function useReportedError<Failure>(error: Failure | null, onError?: (error: Failure) => void): void {
  const reported = useRef<Failure | null>(null);
  useEffect(() => {
    if (error === reported.current) return;
    reported.current = error;
    if (error) onError?.(error);
  }, [error, onError]);
}
