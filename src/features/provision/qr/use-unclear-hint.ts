import { useEffect, useState } from 'react';

/** So long does nobody look for a code that the camera can read. */
const UNCLEAR_MS = 15_000;

/** Whether the camera has been looking in vain for long. */
export function useUnclearHint(isCameraActive: boolean) {
  const [round, setRound] = useState(0);
  const [unclearRound, setUnclearRound] = useState<number>();
  useEffect(() => {
    if (!isCameraActive) return;
    const timer = setTimeout(() => setUnclearRound(round), UNCLEAR_MS);
    return () => clearTimeout(timer);
  }, [isCameraActive, round]);
  return { isUnclear: unclearRound === round, restart: () => setRound((last) => last + 1) };
}
