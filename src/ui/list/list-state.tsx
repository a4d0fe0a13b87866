import type { ReactNode } from 'react';
import { PageLoading } from '../feedback/page-loading';
import { ListLoadError } from './list-load-error';

export interface ListLoad {
  isLoading?: boolean;
  /** Error message. Undefined when loading hasn't failed. */
  failure?: string;
  onRetry?: () => unknown;
}

interface ListStateProps extends ListLoad {
  /** Shown below the spinner. */
  loadingText?: string;
  /** Rendered when loading has succeeded, but without any rows. */
  children?: ReactNode;
}

/** Placeholder for a list without rows. */
export function ListState({ isLoading, loadingText, failure, onRetry, children }: ListStateProps) {
  if (failure) return <ListLoadError message={failure} onRetry={onRetry} />;
  return isLoading ? <PageLoading text={loadingText} /> : children;
}
