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
  /** Marks the queries that may be refetched without anybody asking. */
  naturalRefresh: true,
};

/**
 * Keeps what a screen shows fresh while somebody looks at it: old data is fetched anew when the screen or the
 * app comes to the front and when the phone is back online. Gives options for the query; its own `meta` has to
 * be merged with theirs.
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

  // When the screen or the app comes to the front, the query is subscribed again, and sees by itself how old it is.
  useEffect(() => {
    if (!enabled || !isAppActive || !isFocused) return;
    if (reconnectVersion <= seenReconnectVersion.current) return;
    seenReconnectVersion.current = reconnectVersion;
    // A failure is the query's to tell; here nobody waits for the outcome.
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
