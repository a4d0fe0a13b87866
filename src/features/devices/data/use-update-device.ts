import { useMutation, useQueryClient } from '@tanstack/react-query';
import { useDevicesStore } from '@/core/stores/devices-store';
import { DEVICE_ENDPOINTS } from '@/domain/endpoints/device-endpoints';
import { invalidateDeviceSnapshotQueries } from '@/shell/queries/device-query-keys';
import { httpClient } from '@/shell/services/services';

export interface DeviceProfile {
  name?: string;
  description?: string;
}

/** `updateDevice` resolves when the device and the device list have been refetched. */
export function useUpdateDevice(deviceId: string) {
  const queryClient = useQueryClient();
  const { mutateAsync } = useMutation({
    mutationFn: (profile: DeviceProfile) => httpClient.put(DEVICE_ENDPOINTS.detail(deviceId), profile),
    onSuccess: async (_reply, profile) => {
      useDevicesStore.getState().updateDevice(deviceId, profile);
      await invalidateDeviceSnapshotQueries(queryClient, { deviceIds: [deviceId] });
    },
  });
  return { updateDevice: mutateAsync };
}
