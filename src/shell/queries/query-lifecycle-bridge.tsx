import { onlineManager } from '@tanstack/react-query';
import { type ReactNode, useMemo } from 'react';
import { QueryLifecycleContext } from './query-lifecycle-context';
import { useIsAppActive } from './use-is-app-active';
import { useReconnectVersion } from './use-reconnect-version';

// By default, React Query pauses requests while a browser is offline, and screens would load forever. Without its
// listener, the requests fail and the error is shown, as on a phone.
onlineManager.setEventListener(() => undefined);

/** Provides the values that decide when screens refetch stale data. */
export function QueryLifecycleBridge({ children }: { children: ReactNode }) {
  const isAppActive = useIsAppActive();
  const reconnectVersion = useReconnectVersion();
  const lifecycle = useMemo(() => ({ isAppActive, reconnectVersion }), [isAppActive, reconnectVersion]);
  return <QueryLifecycleContext value={lifecycle}>{children}</QueryLifecycleContext>;
}
