import { type Query, type QueryKey, useQueryClient } from '@tanstack/react-query';
import { useFocusEffect, useIsFocused } from 'expo-router';
import { useCallback, useContext, useEffect, useRef } from 'react';
import { useStableCallback } from '@/ui/widgets/use-stable-callback';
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

const hasData = ({ state }: Query) => state.data !== undefined;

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

  const refetchStale = useStableCallback((isWanted: (query: Query) => boolean = () => true) => {
    if (!enabled || !isAppActive) return;
    const predicate = (query: Query) => !!query.meta?.naturalRefresh && isWanted(query);
    // A failure is the query's to tell; here nobody waits for the outcome.
    void queryClient.refetchQueries(
      { queryKey, type: 'active', stale: true, predicate },
      { cancelRefetch: false },
    );
  });

  // What was never loaded is asked for as the screen opens. This may come later, and would repeat its failure.
  useFocusEffect(useCallback(() => refetchStale(hasData), [refetchStale]));

  useEffect(() => {
    if (!enabled || !isAppActive || !isFocused) return;
    if (reconnectVersion <= seenReconnectVersion.current) return;
    seenReconnectVersion.current = reconnectVersion;
    refetchStale();
  }, [enabled, isAppActive, isFocused, reconnectVersion, refetchStale]);

  return {
    staleTime,
    refetchOnWindowFocus: true,
    refetchOnReconnect: false,
    subscribed: enabled && isAppActive && isFocused,
    meta: FRESHNESS_META,
  };
}
