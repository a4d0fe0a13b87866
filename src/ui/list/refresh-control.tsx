import type { ComponentProps } from 'react';
import { RefreshControl as NativeRefreshControl } from 'react-native';
import { usePullEnd } from './use-pull-end';
import { useTouchPull } from './use-touch-pull';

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
  const pull = usePullEnd(refreshing, onRefresh);
  return (
    <NativeRefreshControl
      {...useTouchPull(pull)}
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
