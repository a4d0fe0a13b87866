import { useMutation, useQueryClient } from '@tanstack/react-query';
import { changeCachedRows } from '@/core/queries/change-cached-rows';
import { useDevicesStore } from '@/core/stores/devices-store';
import type { BatchOperationResult } from '@/domain/batch/batch-operation-result';
import { resolveBatchDeleteSucceededDeviceIds } from '@/domain/device/batch-delete';
import type { DeviceResource } from '@/domain/device/device-resource';
import { DEVICE_ENDPOINTS } from '@/domain/endpoints/device-endpoints';
import { deviceQueryKeys, invalidateDeviceSnapshotQueries } from '@/shell/queries/device-query-keys';
import { httpClient } from '@/shell/services/services';

async function requestDeletion(deviceIds: readonly string[]): Promise<BatchOperationResult> {
  const reply = await httpClient.delete<BatchOperationResult>(DEVICE_ENDPOINTS.batchDelete, {
    data: { device_ids: deviceIds },
  });
  return reply.data;
}

/** Deletes devices in one request. It is done when the device list has been loaded without them. */
export function useBatchDeleteDevices() {
  const queryClient = useQueryClient();
  const { mutateAsync, isPending } = useMutation({
    mutationFn: requestDeletion,
    onSuccess: async (reply) => {
      const deletedIds = resolveBatchDeleteSucceededDeviceIds(reply);
      for (const deviceId of deletedIds) {
        useDevicesStore.getState().removeDevice(deviceId);
        queryClient.removeQueries({ queryKey: deviceQueryKeys.detail(deviceId) });
      }
      // The reload below may fail, and would leave them in the list.
      changeCachedRows<DeviceResource>(queryClient, { queryKey: deviceQueryKeys.mainList() }, (device) =>
        deletedIds.includes(device.device_id) ? null : device,
      );
      await invalidateDeviceSnapshotQueries(queryClient);
    },
  });
  return { deleteDevices: mutateAsync, isDeleting: isPending };
}
