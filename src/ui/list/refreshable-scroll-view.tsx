import type { ReactNode } from 'react';
import { PageScrollView } from '../widgets/page-scroll-view';
import { RefreshControl } from './refresh-control';
import { RefreshIndicator } from './refresh-indicator';

interface RefreshableScrollViewProps {
  isRefreshing: boolean;
  onRefresh: () => unknown;
  children: ReactNode;
}

/** Page content with pull-to-refresh. */
export const RefreshableScrollView = ({ isRefreshing, onRefresh, children }: RefreshableScrollViewProps) => (
  <PageScrollView refreshControl={<RefreshControl refreshing={isRefreshing} onRefresh={onRefresh} />}>
    <RefreshIndicator refreshing={isRefreshing} />
    {children}
  </PageScrollView>
);
