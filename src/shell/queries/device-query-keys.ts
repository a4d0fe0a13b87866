import type { QueryClient } from '@tanstack/react-query';

/** Prefixes of cache keys: each matches all searches and filters of its list. */
export const deviceQueryKeys = {
  mainList: () => ['devices', 'list', 'management'],
  selectionList: () => ['devices', 'list', 'selection'],
  /** Matches the details of all devices. */
  details: () => ['device', 'detail'],
  detail: (deviceId: string) => ['device', 'detail', deviceId],
  searchFields: () => ['devices', 'search-fields'],
};

/** For device lists and device details. */
export const DEVICE_SNAPSHOT_STALE_TIME_MS = 30_000;

interface ChangedSnapshots {
  includeMainList?: boolean;
  deviceIds?: readonly string[];
}

/** Call this after changing devices on the server. Resolves when the active queries have been refetched. */
export async function invalidateDeviceSnapshotQueries(
  queryClient: QueryClient,
  { includeMainList = true, deviceIds = [] }: ChangedSnapshots = {},
): Promise<void> {
  const details = [...new Set(deviceIds)].map(deviceQueryKeys.detail);
  const queryKeys = includeMainList ? [deviceQueryKeys.mainList(), ...details] : details;
  // A request from before the change could still return the old data.
  await Promise.all(queryKeys.map((queryKey) => queryClient.cancelQueries({ queryKey })));
  await Promise.all(queryKeys.map((queryKey) => queryClient.invalidateQueries({ queryKey })));
}
