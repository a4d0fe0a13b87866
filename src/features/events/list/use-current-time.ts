import { useEffect, useState } from 'react';
import { getNowSeconds } from '@/domain/format/unix-seconds';

const MINUTE_MS = 60_000;

/** The time in Unix seconds, anew each minute: as often as "5 minutes ago" changes. */
export function useCurrentTime(): number {
  const [now, setNow] = useState(getNowSeconds);
  useEffect(() => {
    const timer = setInterval(() => setNow(getNowSeconds()), MINUTE_MS);
    return () => clearInterval(timer);
  }, []);
  return now;
}
