import { useEffect, useState } from 'react';

/**
 * The text to search for while somebody types: the typed text once it has rested for `wait` milliseconds. An
 * emptied field counts at once, and what was typed before it is forgotten: typing on doesn't bring it back.
 */
export function useAppliedSearchKey(searchKey: string, wait: number): string {
  const isBlank = searchKey.trim() === '';
  const [restedKey, setRestedKey] = useState(searchKey);
  if (isBlank && restedKey !== '') setRestedKey('');

  useEffect(() => {
    if (isBlank) return;
    const timer = setTimeout(() => setRestedKey(searchKey), wait);
    return () => clearTimeout(timer);
  }, [searchKey, isBlank, wait]);

  return isBlank ? '' : restedKey;
}
