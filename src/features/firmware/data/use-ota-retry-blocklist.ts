import { skipToken, useQuery, useQueryClient } from '@tanstack/react-query';
import { useStableCallback } from '@/ui/widgets/use-stable-callback';
import { otaRetryBlocklistQueryKey } from './ota-query-keys';

const NOBODY: string[] = [];

/**
 * The devices of a task that are not to be retried again: the server has taken them, or may have. The list is kept
 * where the session's data is, so that it outlives the task's page and ends with the session.
 */
export function useOtaRetryBlocklist(taskId: string) {
  const queryClient = useQueryClient();
  const queryKey = otaRetryBlocklistQueryKey(taskId);
  const { data: blockedRetryDeviceIds = NOBODY } = useQuery<string[]>({
    queryKey,
    queryFn: skipToken,
    initialData: NOBODY,
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: Number.POSITIVE_INFINITY,
  });
  // A list that is gone has ended with its session, and is not to be begun in the next one.
  const change = (update: (blocked: string[]) => string[]) =>
    queryClient.setQueryData<string[]>(queryKey, (blocked) => blocked && [...new Set(update(blocked))]);

  return {
    blockedRetryDeviceIds,
    blockRetryDevices: useStableCallback(
      (deviceIds: readonly string[]) => void change((blocked) => [...blocked, ...deviceIds]),
    ),
    /** An attempt has ended: of its devices, only these stay blocked. */
    resolveRetryDevices: useStableCallback((attemptedIds: readonly string[], keptIds: readonly string[]) => {
      const attempted = new Set(attemptedIds);
      change((blocked) => [...blocked.filter((id) => !attempted.has(id)), ...keptIds]);
    }),
  };
}
