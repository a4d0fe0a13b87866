import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useFocusEffect } from 'expo-router';
import { useCallback } from 'react';
import { EVENT_ENDPOINTS } from '@/domain/endpoints/event-endpoints';
import { httpClient } from '@/shell/services/services';
import { EVENT_UNREAD_COUNT_QUERY_KEY } from './event-query-keys';

export const EVENT_UNREAD_COUNT_STALE_TIME = 60_000;
const HIGHEST_SHOWN_COUNT = 99;

async function fetchUnreadCount(): Promise<number> {
  const reply = await httpClient.get<{ unread_counts?: number }>(EVENT_ENDPOINTS.unreadCounts);
  return reply.data?.unread_counts ?? 0;
}

const formatBadge = (count: number) =>
  count > HIGHEST_SHOWN_COUNT ? `${HIGHEST_SHOWN_COUNT}+` : String(count);

/** Refetches a stale count when the screen gets focus. */
export function useEventUnreadCount(): { badgeText?: string; isError: boolean } {
  const queryClient = useQueryClient();
  const { data: count, isError } = useQuery({
    queryKey: EVENT_UNREAD_COUNT_QUERY_KEY,
    queryFn: fetchUnreadCount,
    staleTime: EVENT_UNREAD_COUNT_STALE_TIME,
    retry: false,
    refetchOnWindowFocus: false,
    meta: { skipGlobalErrorHandler: true },
  });

  useFocusEffect(
    useCallback(() => {
      const queryKey = EVENT_UNREAD_COUNT_QUERY_KEY;
      const state = queryClient.getQueryState(queryKey);
      if (!state || state.fetchStatus === 'fetching') return;
      if (Date.now() - state.dataUpdatedAt < EVENT_UNREAD_COUNT_STALE_TIME) return;
      void queryClient.refetchQueries({ queryKey, exact: true, type: 'active' });
    }, [queryClient]),
  );

  return { badgeText: isError || !count ? undefined : formatBadge(count), isError };
}
