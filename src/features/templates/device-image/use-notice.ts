import { useEffect, useRef, useState } from 'react';

/** A word that goes by itself after a while. Another one takes its place, and the while anew. */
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
