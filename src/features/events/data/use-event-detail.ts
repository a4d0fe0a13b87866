import { useQuery } from '@tanstack/react-query';
import { EVENT_ENDPOINTS } from '@/domain/endpoints/event-endpoints';
import { getHttpStatus } from '@/domain/errors/get-http-status';
import type { EventId, EventResource } from '@/domain/events/event-resource';
import { httpClient } from '@/shell/services/services';
import { createEventDetailQueryKey } from './event-query-keys';

export function useEventDetail(eventId?: EventId) {
  const {
    data: event,
    error,
    isLoading,
    isError,
    refetch,
  } = useQuery({
    queryKey: createEventDetailQueryKey(eventId),
    queryFn: async ({ signal }) => {
      const reply = await httpClient.get<EventResource>(EVENT_ENDPOINTS.detail(eventId ?? ''), { signal });
      return reply.data;
    },
    enabled: Boolean(eventId),
    retry: false,
    refetchOnWindowFocus: false,
    meta: { skipGlobalErrorHandler: true },
  });
  return { event, isLoading, isError, isForbidden: getHttpStatus(error) === 403, retry: refetch };
}
