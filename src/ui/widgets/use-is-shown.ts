import { useEffect, useRef } from 'react';
import { useStableCallback } from './use-stable-callback';

/** Returns whether the component that started an asynchronous task is still mounted. */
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
