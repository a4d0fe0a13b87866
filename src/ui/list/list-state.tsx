import type { ReactNode } from 'react';
import { PageLoading } from '../feedback/page-loading';
import { ListLoadError } from './list-load-error';

export interface ListLoad {
  /** Rows may still come. */
  isLoading?: boolean;
  /** Why none have come. */
  failure?: string;
  onRetry?: () => unknown;
}

interface ListStateProps extends ListLoad {
  /** Below the spinner. */
  loadingText?: string;
  /** Drawn when there is nothing to list. */
  children?: ReactNode;
}

/** Why a list has no row to show. */
export function ListState({ isLoading, loadingText, failure, onRetry, children }: ListStateProps) {
  if (failure) return <ListLoadError message={failure} onRetry={onRetry} />;
  return isLoading ? <PageLoading text={loadingText} /> : children;
}
