import type { QueryClient } from '@tanstack/react-query';
import { changeCachedRows } from '@/core/queries/change-cached-rows';
import { useDevicesStore } from '@/core/stores/devices-store';
import type { DeviceResource } from '@/domain/device/device-resource';
import { deviceQueryKeys } from '@/shell/queries/device-query-keys';

/** Removes deleted devices from the store and the cached list directly, because the refetch that follows may fail. */
export function forgetDeletedDevices(queryClient: QueryClient, deviceIds: readonly string[]): void {
  for (const deviceId of deviceIds) useDevicesStore.getState().removeDevice(deviceId);
  changeCachedRows<DeviceResource>(queryClient, { queryKey: deviceQueryKeys.mainList() }, (device) =>
    deviceIds.includes(device.device_id) ? null : device,
  );
}
