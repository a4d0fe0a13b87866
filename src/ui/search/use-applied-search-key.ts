import { useEffect, useState } from 'react';

/**
 * Debounces a search text by `wait` milliseconds. An empty text applies immediately, and the previous one doesn't come
 * back when the user continues to type.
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
