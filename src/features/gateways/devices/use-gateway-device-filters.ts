import { useState } from 'react';
import type { DeviceSignalLevel } from '@/domain/device/device-signal-level';
import {
  type GatewayDeviceFilterOptions,
  type GatewayDeviceStatusFilter,
  normalizeGatewayDeviceSearchCriteria,
} from '@/domain/gateways/gateway-device-filters';
import { useGatewayDeviceSearchFields } from '../data/use-gateway-device-search-fields';

export interface GatewayDeviceFilters {
  status: GatewayDeviceStatusFilter;
  signalLevels: DeviceSignalLevel[];
}

export const createGatewayDeviceFilters = (
  status: GatewayDeviceStatusFilter = 'all',
): GatewayDeviceFilters => ({ status, signalLevels: [] });

/** The filters without what is no longer offered; the very same ones when they ask for nothing else. */
export function reduceGatewayDeviceFilters(
  filters: GatewayDeviceFilters,
  options: GatewayDeviceFilterOptions,
): GatewayDeviceFilters {
  const { status, signalLevels } = normalizeGatewayDeviceSearchCriteria(
    { ...filters, searchKey: '' },
    options,
  );
  const isSame = status === filters.status && signalLevels.length === filters.signalLevels.length;
  return isSame ? filters : { status, signalLevels };
}

/** The filters applied to a gateway's devices: at first the status that a link asks for. */
export function useGatewayDeviceFilters(gatewayId: string, linkedStatus: GatewayDeviceStatusFilter) {
  const options = useGatewayDeviceSearchFields(gatewayId);
  const [lastLinkedStatus, setLastLinkedStatus] = useState(linkedStatus);
  const [applied, setFilters] = useState(() => createGatewayDeviceFilters(linkedStatus));
  if (linkedStatus !== lastLinkedStatus) {
    setLastLinkedStatus(linkedStatus);
    setFilters(createGatewayDeviceFilters(linkedStatus));
  }
  const areOptionsKnown = !options.isLoading && !options.isError;
  const filters = areOptionsKnown ? reduceGatewayDeviceFilters(applied, options) : applied;
  if (filters !== applied) setFilters(filters);
  return {
    filters,
    setFilters,
    options,
    isFilterActive: filters.status !== 'all' || filters.signalLevels.length > 0,
  };
}
