import { useMutation, useQueryClient } from '@tanstack/react-query';
import type { BatchOperationResult } from '@/domain/batch/batch-operation-result';
import { resolveBatchDeleteSucceededDeviceIds } from '@/domain/device/batch-delete';
import { DEVICE_ENDPOINTS } from '@/domain/endpoints/device-endpoints';
import { deviceQueryKeys, invalidateDeviceSnapshotQueries } from '@/shell/queries/device-query-keys';
import { httpClient } from '@/shell/services/services';
import { forgetDeletedDevices } from './forget-deleted-devices';

async function requestDeletion(deviceIds: readonly string[]): Promise<BatchOperationResult> {
  const reply = await httpClient.delete<BatchOperationResult>(DEVICE_ENDPOINTS.batchDelete, {
    data: { device_ids: deviceIds },
  });
  return reply.data;
}

/** `deleteDevices` resolves when the device list has been refetched. */
export function useBatchDeleteDevices() {
  const queryClient = useQueryClient();
  const { mutateAsync, isPending } = useMutation({
    mutationFn: requestDeletion,
    onSuccess: async (reply) => {
      const deletedIds = resolveBatchDeleteSucceededDeviceIds(reply);
      forgetDeletedDevices(queryClient, deletedIds);
      for (const deviceId of deletedIds) {
        queryClient.removeQueries({ queryKey: deviceQueryKeys.detail(deviceId) });
      }
      await invalidateDeviceSnapshotQueries(queryClient);
    },
  });
  return { deleteDevices: mutateAsync, isDeleting: isPending };
}
