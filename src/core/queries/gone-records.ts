import { type QueryClient, useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { isRecord } from '@/domain/is-record';

/** Whether a request failed because what it is about is no more: somebody else has deleted it. */
export const isGone = (error: unknown): boolean => isRecord(error) && error.statusCode === 404;

/** Loads everything anew that may still show what is gone. */
function reload(queryClient: QueryClient): void {
  // Without those that are gone themselves: the pages of two would have each other loaded for ever.
  void queryClient.invalidateQueries({ predicate: ({ state }) => !isGone(state.error) });
}

export function reloadIfGone(queryClient: QueryClient, error: unknown): void {
  if (isGone(error)) reload(queryClient);
}

/** Catches the failure to delete what is gone already. */
export function acceptGone(error: unknown): void {
  if (!isGone(error)) throw error;
}

/** Says whether the record that a query asks for is gone. The lists, which may still hold it, are then loaded anew. */
export function useGoneRecord(error: unknown): boolean {
  const queryClient = useQueryClient();
  const isRecordGone = isGone(error);
  // Once, and not for each failure: a page may ask again and again.
  useEffect(() => {
    if (isRecordGone) reload(queryClient);
  }, [isRecordGone, queryClient]);
  return isRecordGone;
}
