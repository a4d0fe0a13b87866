import { useEffect, useRef } from 'react';

/** Calls `onError` once for each error, not on every render. */
export function useReportedError<Failure>(error: Failure | null, onError?: (error: Failure) => void): void {
  const reported = useRef<Failure | null>(null);
  useEffect(() => {
    if (error === reported.current) return;
    reported.current = error;
    if (error) onError?.(error);
  }, [error, onError]);
}
