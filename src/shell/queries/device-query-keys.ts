import type { QueryClient } from '@tanstack/react-query';

/** Beginnings of cache keys: one of them stands for every search and filter of its list. */
export const deviceQueryKeys = {
  mainList: () => ['devices', 'list', 'management'],
  selectionList: () => ['devices', 'list', 'selection'],
  /** Every device's details. */
  details: () => ['device', 'detail'],
  detail: (deviceId: string) => ['device', 'detail', deviceId],
  searchFields: () => ['devices', 'search-fields'],
};

/** How long a device list or a device's details count as fresh. */
export const DEVICE_SNAPSHOT_STALE_TIME_MS = 30_000;

interface ChangedSnapshots {
  includeMainList?: boolean;
  deviceIds?: readonly string[];
}

/** To be called after a change of devices on the server: what is on screen is fetched anew. */
export async function invalidateDeviceSnapshotQueries(
  queryClient: QueryClient,
  { includeMainList = true, deviceIds = [] }: ChangedSnapshots = {},
): Promise<void> {
  const details = [...new Set(deviceIds)].map(deviceQueryKeys.detail);
  const queryKeys = includeMainList ? [deviceQueryKeys.mainList(), ...details] : details;
  // A fetch that began before the change would bring back what was.
  await Promise.all(queryKeys.map((queryKey) => queryClient.cancelQueries({ queryKey })));
  await Promise.all(queryKeys.map((queryKey) => queryClient.invalidateQueries({ queryKey })));
}
