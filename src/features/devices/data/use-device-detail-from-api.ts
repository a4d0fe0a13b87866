import {
  type Query,
  type QueryClient,
  type UseQueryOptions,
  useQuery,
  useQueryClient,
} from '@tanstack/react-query';
import { useEffect } from 'react';
import type { NormalizedHttpError } from '@/core/http/normalized-http-error';
import { useGoneRecord } from '@/core/queries/gone-records';
import { useDevicesStore } from '@/core/stores/devices-store';
import type { DeviceInfo } from '@/domain/device/device-info';
import { isDisplayContentPending } from '@/domain/device/display-content';
import { DEVICE_SNAPSHOT_STALE_TIME_MS, deviceQueryKeys } from '@/shell/queries/device-query-keys';
import { useQueryFreshness } from '@/shell/queries/use-query-freshness';
import { type DeviceDetail, fetchDeviceDetail } from './fetch-device-detail';
import { syncDeviceSearchCache } from './sync-device-search-cache';

type DetailQueryOptions = UseQueryOptions<DeviceDetail, NormalizedHttpError, DeviceInfo>;

export interface DeviceDetailOptions extends Omit<DetailQueryOptions, 'queryKey' | 'queryFn' | 'select'> {
  /** Keep what was fetched in the devices store. */
  autoUpdateStore?: boolean;
}

/** Content on its way may have arrived by the next visit, or failed to. */
const getStaleTime = ({ state }: Query<DeviceDetail, NormalizedHttpError>) =>
  isDisplayContentPending(state.data?.apiDevice.display) ? 0 : DEVICE_SNAPSHOT_STALE_TIME_MS;

/** When each snapshot was handed on. */
const handedOn = new WeakMap<DeviceDetail, number>();

function handOnSnapshot(queryClient: QueryClient, deviceId: string, autoUpdateStore: boolean): void {
  const { data, dataUpdatedAt } =
    queryClient.getQueryState<DeviceDetail>(deviceQueryKeys.detail(deviceId)) ?? {};
  if (!data || !dataUpdatedAt) return;
  const { addDevice, getDeviceInfo } = useDevicesStore.getState();
  // A page that opens later would otherwise undo what has been learnt since, a new firmware version for one.
  if (handedOn.get(data) === dataUpdatedAt && getDeviceInfo(deviceId)) return;
  handedOn.set(data, dataUpdatedAt);
  if (autoUpdateStore) addDevice(data.deviceInfo);
  syncDeviceSearchCache(queryClient, data.apiDevice);
}

/** A device's details from the server. What arrives is also shown in the store and in the device lists. */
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
  useGoneRecord(query.error);

  const { isSuccess, dataUpdatedAt } = query;
  useEffect(() => {
    if (isSuccess && dataUpdatedAt > 0) handOnSnapshot(queryClient, deviceId, autoUpdateStore);
  }, [isSuccess, dataUpdatedAt, queryClient, deviceId, autoUpdateStore]);
  return query;
}
