import { onlineManager } from '@tanstack/react-query';
import { type ReactNode, useMemo } from 'react';
import { QueryLifecycleContext } from './query-lifecycle-context';
import { useIsAppActive } from './use-is-app-active';
import { useReconnectVersion } from './use-reconnect-version';

// In a browser the cache would hold requests back while offline, and a screen would wait for ever. On the phone
// it doesn't, so that the failure can be told.
onlineManager.setEventListener(() => undefined);

/** Tells the screens when to look whether their data is still fresh. */
export function QueryLifecycleBridge({ children }: { children: ReactNode }) {
  const isAppActive = useIsAppActive();
  const reconnectVersion = useReconnectVersion();
  const lifecycle = useMemo(() => ({ isAppActive, reconnectVersion }), [isAppActive, reconnectVersion]);
  return <QueryLifecycleContext value={lifecycle}>{children}</QueryLifecycleContext>;
}
