import { useMemo, useState } from 'react';
import type { HighlightSpec } from './text-highlight';

const highlightStyle = { backgroundColor: '#fefa00' };

/** Filters a list by a search text. The list has to be loaded completely. */
export function useSearchKey<Item extends object>(list: readonly Item[], keys: readonly (keyof Item)[]) {
  const [searchKey, setSearchKey] = useState('');
  const isBlank = searchKey.trim() === '';
  const keyList = keys.join('\n');

  const searchResult = useMemo(() => {
    if (isBlank) return list;
    const needle = searchKey.toLowerCase();
    const fields = keyList.split('\n') as (keyof Item)[];
    return list.filter((item) => fields.some((field) => holds(item[field], needle)));
  }, [list, keyList, searchKey, isBlank]);

  const highlightKeywords = useMemo<HighlightSpec[] | undefined>(
    () => (isBlank ? undefined : [{ keywords: [searchKey], style: highlightStyle }]),
    [searchKey, isBlank],
  );

  const isSearchEmpty = list.length > 0 && searchResult.length === 0;
  return {
    searchKey,
    setSearchKey,
    searchResult,
    isSearchEmpty,
    highlightKeywords,
    /** React key for the list, so that it starts at the top when a search begins or ends. */
    listKey: isBlank ? 'all' : 'found',
  };
}

const holds = (value: unknown, needle: string) =>
  (typeof value === 'string' || typeof value === 'number') && String(value).toLowerCase().includes(needle);
