import { type QueryClient, useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { isRecord } from '@/domain/is-record';

/** Returns true when a request failed because its record was deleted, usually by another user. */
export const isGone = (error: unknown): boolean => isRecord(error) && error.statusCode === 404;

function reload(queryClient: QueryClient): void {
  // Excludes deleted records: the pages of two of them would otherwise refetch each other forever.
  void queryClient.invalidateQueries({ predicate: ({ state }) => !isGone(state.error) });
}

export function reloadIfGone(queryClient: QueryClient, error: unknown): void {
  if (isGone(error)) reload(queryClient);
}

/** Ignores the error when the record to delete was already deleted. Rethrows all others. */
export function ignoreIfGone(error: unknown): void {
  if (!isGone(error)) throw error;
}

/** Returns whether the record of a query was deleted. If so, refetches the lists that may still contain it. */
export function useIsRecordGone(error: unknown): boolean {
  const queryClient = useQueryClient();
  const isRecordGone = isGone(error);
  // Doesn't depend on `error`: the lists are refetched only once, even if a page requests the record repeatedly.
  useEffect(() => {
    if (isRecordGone) reload(queryClient);
  }, [isRecordGone, queryClient]);
  return isRecordGone;
}
