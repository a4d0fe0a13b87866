import type { GatewayResource } from '@/domain/gateways/gateway-resource';

type SeenFields = Pick<GatewayResource, 'status' | 'last_offline_at' | 'last_sync_at'>;

/** Returns Unix seconds. */
export const getGatewayLastSeenTimestamp = (gateway: SeenFields): number | undefined =>
  gateway.status === 'offline' ? (gateway.last_offline_at ?? gateway.last_sync_at) : gateway.last_sync_at;
