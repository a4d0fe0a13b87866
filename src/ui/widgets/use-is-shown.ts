import { useEffect, useRef } from 'react';
import { useStableCallback } from './use-stable-callback';

/** Answers, after each wait, whether the component that began the work is still there to care. */
export type IsShown = () => boolean;

export function useIsShown(): IsShown {
  const isMounted = useRef(false);
  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);
  return useStableCallback(() => isMounted.current);
}
