import { useMemo } from 'react';
import { type DeviceResource, getDeviceId } from '@/domain/device/device-resource';
import type { DeviceSignalLevel } from '@/domain/device/device-signal-level';
import { GATEWAY_ENDPOINTS } from '@/domain/endpoints/gateway-endpoints';
import {
  buildGatewayDeviceSearchFilters,
  type GatewayDeviceStatusFilter,
} from '@/domain/gateways/gateway-device-filters';
import { usePaginatedFlatList } from '@/shell/queries/use-paginated-flat-list';
import { gatewayQueryKeys } from './gateway-query-keys';

const ANY_LEVEL: DeviceSignalLevel[] = [];

/** Loads the devices that are bound to the gateway. */
export function useGatewayManagedDevices(
  gatewayId: string | undefined,
  status: GatewayDeviceStatusFilter,
  signalLevels = ANY_LEVEL,
  searchKey = '',
  enabled = true,
) {
  const filters = useMemo(
    () => buildGatewayDeviceSearchFilters({ searchKey, status, signalLevels }),
    [searchKey, status, signalLevels],
  );
  return usePaginatedFlatList<DeviceResource>({
    url: GATEWAY_ENDPOINTS.deviceSearch(gatewayId ?? '-'),
    method: 'post',
    queryKey: [...gatewayQueryKeys.devices(gatewayId), searchKey, status, signalLevels],
    filters,
    getRowId: getDeviceId,
    queryOptions: { enabled: Boolean(gatewayId) && enabled },
  });
}

/** Loads the devices that can be bound to the gateway. */
export const useAvailableGatewayManagedDevices = (gatewayId: string | undefined, enabled: boolean) =>
  usePaginatedFlatList<DeviceResource>({
    url: GATEWAY_ENDPOINTS.availableDevices(gatewayId ?? '-'),
    queryKey: gatewayQueryKeys.bindableDevices(gatewayId),
    getRowId: getDeviceId,
    queryOptions: { enabled: Boolean(gatewayId) && enabled },
  });
