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
  /** Shown for a failed request. Any other error shows its own message. */
  errorText: string;
  /** Rendered when the list is empty. */
  children: ReactNode;
}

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
