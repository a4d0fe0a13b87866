import type { ReactElement, ReactNode } from 'react';
import { PageLoading } from '../feedback/page-loading';
import { ListLoadError } from './list-load-error';

export interface ListLoad {
  /** Rows may still come. */
  isLoading: boolean;
  /** Why none have come. */
  failure?: string;
  onRetry: () => unknown;
}

interface ListStateProps extends ListLoad {
  /** Below the spinner. */
  loadingText?: string;
  failureIcon?: ReactElement;
  /** Drawn when there is nothing to list. */
  children?: ReactNode;
}

/** Why a list has no row to show. */
export function ListState({
  isLoading,
  loadingText,
  failure,
  failureIcon,
  onRetry,
  children,
}: ListStateProps) {
  if (failure) return <ListLoadError message={failure} icon={failureIcon} onRetry={onRetry} />;
  return isLoading ? <PageLoading text={loadingText} /> : children;
}
