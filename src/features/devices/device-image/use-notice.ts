import { useEffect, useRef, useState } from 'react';

/** A message that disappears automatically. `show` replaces the current message and restarts the timer. */
export function useNotice(durationMs: number) {
  const [notice, setNotice] = useState<string>();
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const show = (text: string) => {
    clearTimeout(timer.current);
    setNotice(text);
    timer.current = setTimeout(() => setNotice(undefined), durationMs);
  };
  return { notice, show };
}
