import type { InfiniteData, Query, QueryClient } from '@tanstack/react-query';
import type { DeviceResource } from '@/domain/device/device-resource';
import { DEVICE_ENDPOINTS } from '@/domain/endpoints/device-endpoints';
import type { PageResponse } from '@/domain/search/page-response';

interface SearchPage {
  data?: Partial<PageResponse<DeviceResource>>;
}

const isDeviceSearch = ({ queryKey }: Query) => queryKey.includes(DEVICE_ENDPOINTS.search);

const isSameDevice = (a: DeviceResource, b: DeviceResource) =>
  (Boolean(a.device_id) && a.device_id === b.device_id) || (Boolean(a.sn) && a.sn === b.sn);

/** The page with the device's rows renewed; the very same page when the device is not on it. */
function patchPage(page: SearchPage, device: DeviceResource): SearchPage {
  const rows = page.data?.data;
  if (!Array.isArray(rows) || !rows.some((row) => isSameDevice(device, row))) return page;
  const data = rows.map((row) =>
    isSameDevice(device, row) ? { ...row, ...device, display: device.display } : row,
  );
  return { ...page, data: { ...page.data, data } };
}

/** Shows the server's newest record of a device in all lists that hold it, without loading them anew. */
export function syncDeviceSearchCache(queryClient: QueryClient, device: DeviceResource): void {
  for (const query of queryClient.getQueryCache().findAll({ predicate: isDeviceSearch })) {
    const list = query.state.data as InfiniteData<SearchPage> | undefined;
    const pages = list?.pages?.map((page) => patchPage(page, device));
    if (!pages?.some((page, index) => page !== list?.pages[index])) continue;
    // Writing past the cache's own setter keeps the list's age, its failure and its mark as outdated.
    query.setState({ data: { ...list, pages } });
  }
}
