import type { ReactNode } from 'react';
import { PageLoading } from '@/ui/feedback/page-loading';
import { ListLoadError } from '@/ui/list/list-load-error';

interface OtaListStateProps {
  list: { isInitialError: boolean; isEmpty: boolean; initialError: unknown; retryInitial: () => void };
  /** For a failed request, whose own message was written for no list. */
  errorText: string;
  /** Drawn when there is nothing to list. */
  children: ReactNode;
}

/** What stands in a list without rows. */
export function OtaListState({ list, errorText, children }: OtaListStateProps) {
  if (list.isInitialError) {
    const message = list.initialError instanceof Error ? list.initialError.message : errorText;
    return <ListLoadError message={message} onRetry={list.retryInitial} />;
  }
  if (list.isEmpty) return children;
  return <PageLoading />;
}
