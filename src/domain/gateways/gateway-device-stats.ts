import { isGatewayStatus } from './gateway-display-status';
import type { GatewayResource, GatewayServerStatus } from './gateway-resource';

/** Number of devices bound to a gateway, in total and by status. Null when unknown. */
export type GatewayDeviceStats = Record<'total' | GatewayServerStatus, number | null>;

const readCount = (value: unknown): number | null =>
  typeof value === 'number' && Number.isFinite(value) && value >= 0 ? value : null;

const createStats = (total: number | null, each: number | null): GatewayDeviceStats => ({
  total,
  online: each,
  offline: each,
  alarm: each,
  inactive: each,
  revoked: each,
});

export function getGatewayDeviceStatsFromDetail(
  gateway: Pick<GatewayResource, 'device_status_counts' | 'device_count'>,
): GatewayDeviceStats {
  const counts = gateway.device_status_counts;
  const total = readCount(counts?.total);
  if (total !== null) {
    const byStatus = counts?.by_status;
    return {
      total,
      online: readCount(byStatus?.online) ?? 0,
      offline: readCount(byStatus?.offline) ?? 0,
      alarm: readCount(byStatus?.alarm) ?? 0,
      inactive: readCount(byStatus?.inactive) ?? 0,
      revoked: readCount(byStatus?.revoked) ?? 0,
    };
  }
  const deviceCount = readCount(gateway.device_count);
  return createStats(deviceCount, deviceCount === 0 ? 0 : null);
}

/** Pass `total` when `devices` contains only some of the gateway's devices. */
export function getGatewayDeviceStatsFromDevices(
  devices: readonly { status?: string | null }[],
  total: number = devices.length,
): GatewayDeviceStats {
  const stats = createStats(total, 0);
  for (const { status } of devices) {
    if (isGatewayStatus(status)) stats[status] = (stats[status] ?? 0) + 1;
  }
  return stats;
}
