import { type QueryKey, useQueryClient } from '@tanstack/react-query';
import { useIsFocused } from 'expo-router';
import { useContext, useEffect, useRef } from 'react';
import { QueryLifecycleContext } from './query-lifecycle-context';

interface QueryFreshnessOptions<StaleTime> {
  queryKey: QueryKey;
  staleTime: StaleTime;
  enabled?: boolean;
}

const FRESHNESS_META = {
  skipGlobalErrorHandlerWhenDataExists: true,
  /** Marks queries that may be refetched automatically. */
  naturalRefresh: true,
};

/**
 * Refetches stale data when the screen or the app gets focus, and when the phone is back online. Returns options for
 * the query. If the query has a `meta` of its own, merge both.
 */
export function useQueryFreshness<StaleTime>({
  queryKey,
  staleTime,
  enabled = true,
}: QueryFreshnessOptions<StaleTime>) {
  const queryClient = useQueryClient();
  const { reconnectVersion, isAppActive } = useContext(QueryLifecycleContext);
  const isFocused = useIsFocused();
  const seenReconnectVersion = useRef(reconnectVersion);

  // Only for reconnects: on focus, the query subscribes again, which refetches stale data automatically.
  useEffect(() => {
    if (!enabled || !isAppActive || !isFocused) return;
    if (reconnectVersion <= seenReconnectVersion.current) return;
    seenReconnectVersion.current = reconnectVersion;
    // Not awaited: the query handles its own errors.
    void queryClient.refetchQueries(
      { queryKey, type: 'active', stale: true, predicate: ({ meta }) => !!meta?.naturalRefresh },
      { cancelRefetch: false },
    );
  }, [enabled, isAppActive, isFocused, reconnectVersion, queryClient, queryKey]);

  return {
    staleTime,
    refetchOnWindowFocus: true,
    refetchOnReconnect: false,
    subscribed: enabled && isAppActive && isFocused,
    meta: FRESHNESS_META,
  };
}
