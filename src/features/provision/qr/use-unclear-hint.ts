import { useEffect, useState } from 'react';

/** Scanning a readable code takes less time. */
const UNCLEAR_MS = 15_000;

/** `isUnclear` becomes true when a scan takes unusually long. */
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
