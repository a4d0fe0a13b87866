import type { ComponentProps } from 'react';
import { RefreshControl as NativeRefreshControl } from 'react-native';
import { usePullEnd } from './use-pull-end';
import { useTouchPull } from './use-touch-pull';

interface RefreshControlProps extends Omit<ComponentProps<typeof NativeRefreshControl>, 'onRefresh'> {
  onRefresh?: () => unknown;
}

/** The phone's pull-to-refresh gesture without its look; `RefreshIndicator` shows that something goes on. */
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
