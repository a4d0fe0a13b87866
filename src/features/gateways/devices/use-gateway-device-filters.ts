import { useState } from 'react';
import type { GatewayDeviceStatusFilter } from '@/domain/gateways/gateway-device-filters';
import { useGatewayDeviceSearchFields } from '../data/use-gateway-device-search-fields';
import {
  createGatewayDeviceFilters,
  isGatewayDeviceFilterActive,
  reduceGatewayDeviceFilters,
} from './applied-filters';

/** The filters start with the status from the link, and are reset to it when the link changes. */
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
  return { filters, setFilters, options, isFilterActive: isGatewayDeviceFilterActive(filters) };
}
