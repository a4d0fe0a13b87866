import { type ComponentProps, cloneElement, type ReactElement } from 'react';
import { RefreshControl as NativeRefreshControl, Platform, type ScrollViewProps } from 'react-native';
import { usePullToRefresh } from './use-pull-to-refresh';
import { useWebPullToRefresh } from './use-web-pull-to-refresh';

interface RefreshControlProps extends Omit<ComponentProps<typeof NativeRefreshControl>, 'onRefresh'> {
  onRefresh?: () => unknown;
  /** Set by the scroll view, which is its own child in this control. */
  children?: ReactElement<ScrollViewProps>;
}

/** Pull-to-refresh without the phone's own spinner. `RefreshIndicator` replaces it. */
export function RefreshControl({
  refreshing,
  onRefresh,
  progressViewOffset = -500,
  children,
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
    >
      {Platform.OS === 'web' && children ? ignoreWhileHidden(children) : children}
    </NativeRefreshControl>
  );
}

/**
 * In a browser, a scroll view reports its position again 0.1 s after the last movement. If its screen is hidden by then,
 * the position is 0, and the list would render its first rows instead of those in view.
 */
function ignoreWhileHidden(scrollView: ReactElement<ScrollViewProps>) {
  const { onScroll } = scrollView.props;
  return cloneElement(scrollView, {
    onScroll: (event) => event.nativeEvent.layoutMeasurement.height > 0 && onScroll?.(event),
  });
}
