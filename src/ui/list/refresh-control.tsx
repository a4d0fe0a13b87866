import type { ComponentProps } from 'react';
import { RefreshControl as NativeRefreshControl } from 'react-native';
import { usePullToRefresh } from './use-pull-to-refresh';
import { useWebPullToRefresh } from './use-web-pull-to-refresh';

interface RefreshControlProps extends Omit<ComponentProps<typeof NativeRefreshControl>, 'onRefresh'> {
  onRefresh?: () => unknown;
}

/** Pull-to-refresh without the phone's own spinner. `RefreshIndicator` replaces it. */
export function RefreshControl({
  refreshing,
  onRefresh,
  progressViewOffset = -500,
  ...props
}: RefreshControlProps) {
  const pull = usePullToRefresh(refreshing, onRefresh);
  return (
    <NativeRefreshControl
      {...useWebPullToRefresh(pull)}
      {...props}
      refreshing={refreshing}
      onRefresh={pull as () => void}
      progressViewOffset={progressViewOffset}
      tintColor="transparent"
      colors={['transparent']}
      progressBackgroundColor="transparent"
    />
  );
}
