import type { Query, QueryClient } from '@tanstack/react-query';
import { changeCachedRows } from '@/core/queries/change-cached-rows';
import type { DeviceResource } from '@/domain/device/device-resource';
import { DEVICE_ENDPOINTS } from '@/domain/endpoints/device-endpoints';

/** Also matches searches for a gateway's devices, whose path has the same ending. */
const isDeviceSearch = ({ queryKey }: Query) =>
  queryKey.some((part) => typeof part === 'string' && part.endsWith(DEVICE_ENDPOINTS.search));

const isSameDevice = (a: DeviceResource, b: DeviceResource) =>
  (Boolean(a.device_id) && a.device_id === b.device_id) || (Boolean(a.sn) && a.sn === b.sn);

/** Updates a device in all cached lists without refetching them. */
export function syncDeviceSearchCache(queryClient: QueryClient, device: DeviceResource): void {
  changeCachedRows<DeviceResource>(queryClient, { predicate: isDeviceSearch }, (row) =>
    isSameDevice(device, row) ? { ...row, ...device, display: device.display } : row,
  );
}
