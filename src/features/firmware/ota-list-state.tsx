import type { ReactNode } from 'react';
import { ListState } from '@/ui/list/list-state';

interface OtaListStateProps {
  list: {
    isInitialError: boolean;
    initialError: unknown;
    retryInitial: () => void;
    isEmpty: boolean;
    hasMore: boolean;
    isLoadMoreError: boolean;
    retryLoadMore: () => unknown;
  };
  /** For a failed request, whose own message was written for no list. */
  errorText: string;
  /** Drawn when there is nothing to list. */
  children: ReactNode;
}

/** What stands in a list without rows. */
export function OtaListState({ list, errorText, children }: OtaListStateProps) {
  const { isInitialError, initialError, isLoadMoreError } = list;
  const message = initialError instanceof Error ? initialError.message : errorText;
  return (
    <ListState
      isLoading={!list.isEmpty || list.hasMore}
      failure={isInitialError || isLoadMoreError ? message : undefined}
      onRetry={isInitialError ? list.retryInitial : list.retryLoadMore}
    >
      {children}
    </ListState>
  );
}
