import { type GatewayDisplayStatus, getAvailableGatewayDisplayStatus } from './gateway-display-status';
import type { GatewayResource } from './gateway-resource';

export interface GatewaySelectOption {
  label: string;
  value: string;
  displayStatus: GatewayDisplayStatus;
  deviceCount?: number;
}

type ValueField = 'sn' | 'gateway_id';

export function toGatewaySelectOption(
  gateway: GatewayResource,
  valueField: ValueField = 'sn',
): GatewaySelectOption | undefined {
  const value = gateway[valueField];
  if (!value) return undefined;
  const { device_count: deviceCount } = gateway;
  return {
    label: gateway.name || gateway.sn,
    value,
    displayStatus: getAvailableGatewayDisplayStatus(gateway),
    deviceCount: Number.isFinite(deviceCount) ? deviceCount : undefined,
  };
}

export function toGatewaySelectOptions(
  gateways: readonly GatewayResource[],
  valueField?: ValueField,
): GatewaySelectOption[] {
  return gateways
    .map((gateway) => toGatewaySelectOption(gateway, valueField))
    .filter((option) => option !== undefined);
}

/** Appends the gateways with new serial numbers. Returns `current` itself when there are none. */
export function mergeGatewayPages(
  current: GatewayResource[],
  incoming: readonly GatewayResource[],
): GatewayResource[] {
  const knownSns = new Set(current.map(({ sn }) => sn));
  const added = incoming.filter(({ sn }) => {
    const isNew = !knownSns.has(sn);
    knownSns.add(sn);
    return isNew;
  });
  return added.length ? [...current, ...added] : current;
}
