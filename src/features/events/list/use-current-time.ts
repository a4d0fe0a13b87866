import { useEffect, useState } from 'react';
import { getNowSeconds } from '@/domain/format/unix-seconds';

const MINUTE_MS = 60_000;

/** Returns Unix seconds, updated every minute for texts such as "5 minutes ago". */
export function useCurrentTime(): number {
  const [now, setNow] = useState(getNowSeconds);
  useEffect(() => {
    const timer = setInterval(() => setNow(getNowSeconds()), MINUTE_MS);
    return () => clearInterval(timer);
  }, []);
  return now;
}
