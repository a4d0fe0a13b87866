import type { DeviceSignalLevel } from '@/domain/device/device-signal-level';
import {
  type GatewayDeviceFilterOptions,
  type GatewayDeviceStatusFilter,
  normalizeGatewayDeviceSearchCriteria,
} from '@/domain/gateways/gateway-device-filters';

export interface GatewayDeviceFilters {
  status: GatewayDeviceStatusFilter;
  /** In the order of selection. An empty list matches every device. */
  signalQualities: DeviceSignalLevel[];
}

export const createGatewayDeviceFilters = (
  status: GatewayDeviceStatusFilter = 'all',
): GatewayDeviceFilters => ({ status, signalQualities: [] });

export const cloneGatewayDeviceFilters = (filters: GatewayDeviceFilters): GatewayDeviceFilters => ({
  ...filters,
  signalQualities: [...filters.signalQualities],
});

export const isGatewayDeviceFilterActive = ({ status, signalQualities }: GatewayDeviceFilters): boolean =>
  status !== 'all' || signalQualities.length > 0;

export const toggleSignalQualitySelection = (
  qualities: readonly DeviceSignalLevel[],
  quality: DeviceSignalLevel,
): DeviceSignalLevel[] =>
  qualities.includes(quality) ? qualities.filter((other) => other !== quality) : [...qualities, quality];

/** Removes values that are no longer among the options. Returns the same object when nothing changes. */
export function reduceGatewayDeviceFilters(
  filters: GatewayDeviceFilters,
  options: GatewayDeviceFilterOptions,
): GatewayDeviceFilters {
  const criteria = { searchKey: '', status: filters.status, signalLevels: filters.signalQualities };
  const { status, signalLevels } = normalizeGatewayDeviceSearchCriteria(criteria, options);
  const isSame = status === filters.status && signalLevels.length === filters.signalQualities.length;
  return isSame ? filters : { status, signalQualities: signalLevels };
}
