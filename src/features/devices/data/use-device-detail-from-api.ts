import {
  type Query,
  type QueryClient,
  type UseQueryOptions,
  useQuery,
  useQueryClient,
} from '@tanstack/react-query';
import { useEffect } from 'react';
import type { NormalizedHttpError } from '@/core/http/normalized-http-error';
import { useIsRecordGone } from '@/core/queries/gone-records';
import { useDevicesStore } from '@/core/stores/devices-store';
import type { DeviceInfo } from '@/domain/device/device-info';
import { isDisplayContentPending } from '@/domain/device/display-content';
import { DEVICE_SNAPSHOT_STALE_TIME_MS, deviceQueryKeys } from '@/shell/queries/device-query-keys';
import { useQueryFreshness } from '@/shell/queries/use-query-freshness';
import { type DeviceDetail, fetchDeviceDetail } from './fetch-device-detail';
import { syncDeviceSearchCache } from './sync-device-search-cache';

type DetailQueryOptions = UseQueryOptions<DeviceDetail, NormalizedHttpError, DeviceInfo>;

export interface DeviceDetailOptions extends Omit<DetailQueryOptions, 'queryKey' | 'queryFn' | 'select'> {
  /** Whether to write the response to the devices store. Default: true. */
  autoUpdateStore?: boolean;
}

/** Always stale while display content is pending, because its status can change at any time. */
const getStaleTime = ({ state }: Query<DeviceDetail, NormalizedHttpError>) =>
  isDisplayContentPending(state.data?.apiDevice.display) ? 0 : DEVICE_SNAPSHOT_STALE_TIME_MS;

/** `dataUpdatedAt` by published snapshot. A refetch with an equal response keeps the object. */
const publishedAt = new WeakMap<DeviceDetail, number>();

function publishSnapshot(queryClient: QueryClient, deviceId: string, autoUpdateStore: boolean): void {
  const { data, dataUpdatedAt } =
    queryClient.getQueryState<DeviceDetail>(deviceQueryKeys.detail(deviceId)) ?? {};
  if (!data || !dataUpdatedAt) return;
  const { addDevice, getDeviceInfo } = useDevicesStore.getState();
  // Publish each response only once. By the time another page mounts, the store may contain newer values, for example
  // a new firmware version.
  if (publishedAt.get(data) === dataUpdatedAt && getDeviceInfo(deviceId)) return;
  if (autoUpdateStore) {
    publishedAt.set(data, dataUpdatedAt);
    addDevice(data.deviceInfo);
  }
  syncDeviceSearchCache(queryClient, data.apiDevice);
}

/** Fetches a device's details, and updates the device in the store and in all cached lists. */
export function useDeviceDetailFromAPI(
  deviceId: string,
  { autoUpdateStore = true, ...options }: DeviceDetailOptions = {},
) {
  const queryClient = useQueryClient();
  const queryKey = deviceQueryKeys.detail(deviceId);
  const freshness = useQueryFreshness({ queryKey, staleTime: getStaleTime });
  const query = useQuery<DeviceDetail, NormalizedHttpError, DeviceInfo>({
    queryKey,
    queryFn: ({ signal }) => fetchDeviceDetail(deviceId, signal),
    ...options,
    ...freshness,
    meta: { ...options.meta, ...freshness.meta },
    select: ({ deviceInfo }) => deviceInfo,
  });
  useIsRecordGone(query.error);

  const { isSuccess, dataUpdatedAt } = query;
  useEffect(() => {
    if (isSuccess && dataUpdatedAt > 0) publishSnapshot(queryClient, deviceId, autoUpdateStore);
  }, [isSuccess, dataUpdatedAt, queryClient, deviceId, autoUpdateStore]);
  return query;
}
