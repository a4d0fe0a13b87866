import type { DeviceSignalLevel } from '@/domain/device/device-signal-level';
import {
  type GatewayDeviceFilterOptions,
  type GatewayDeviceStatusFilter,
  normalizeGatewayDeviceSearchCriteria,
} from '@/domain/gateways/gateway-device-filters';

/** What the user narrowed a gateway's devices to. */
export interface GatewayDeviceFilters {
  status: GatewayDeviceStatusFilter;
  /** In the order in which they were picked; none means every device. */
  signalQualities: DeviceSignalLevel[];
}

export const createGatewayDeviceFilters = (
  status: GatewayDeviceStatusFilter = 'all',
): GatewayDeviceFilters => ({ status, signalQualities: [] });

export const isGatewayDeviceFilterActive = ({ status, signalQualities }: GatewayDeviceFilters): boolean =>
  status !== 'all' || signalQualities.length > 0;

export const toggleSignalQualitySelection = (
  qualities: readonly DeviceSignalLevel[],
  quality: DeviceSignalLevel,
): DeviceSignalLevel[] =>
  qualities.includes(quality) ? qualities.filter((other) => other !== quality) : [...qualities, quality];

/** The filters without what is no longer offered; the very same ones when they ask for nothing else. */
export function reduceGatewayDeviceFilters(
  filters: GatewayDeviceFilters,
  options: GatewayDeviceFilterOptions,
): GatewayDeviceFilters {
  const criteria = { searchKey: '', status: filters.status, signalLevels: filters.signalQualities };
  const { status, signalLevels } = normalizeGatewayDeviceSearchCriteria(criteria, options);
  const isSame = status === filters.status && signalLevels.length === filters.signalQualities.length;
  return isSame ? filters : { status, signalQualities: signalLevels };
}
