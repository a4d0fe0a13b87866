import type { QueryClient } from '@tanstack/react-query';
import { ignoreIfGone } from '@/core/queries/gone-records';
import type { BatchOperationReply } from '@/domain/batch/batch-operation-result';
import { GATEWAY_ENDPOINTS } from '@/domain/endpoints/gateway-endpoints';
import type { GatewayResource } from '@/domain/gateways/gateway-resource';
import { httpClient } from '@/shell/services/services';
import { gatewayQueryKeys } from './gateway-query-keys';

export type GatewayChange = Partial<Pick<GatewayResource, 'name' | 'description'>>;

export async function updateGatewayDetail(gatewayId: string, change: GatewayChange): Promise<unknown> {
  const reply = await httpClient.put(GATEWAY_ENDPOINTS.update(gatewayId), change);
  return reply.data;
}

export async function deleteGateway(gatewayId: string): Promise<void> {
  await httpClient.delete(GATEWAY_ENDPOINTS.delete(gatewayId)).catch(ignoreIfGone);
}

export async function bindDevices(
  gatewayId: string,
  deviceIds: readonly string[],
): Promise<BatchOperationReply> {
  const path = GATEWAY_ENDPOINTS.bindDevices(gatewayId);
  return (await httpClient.post<BatchOperationReply>(path, { device_ids: deviceIds })).data;
}

/** Call this after changing a gateway. Resolves when the active queries have been refetched. */
export async function invalidateGatewayQueries(queryClient: QueryClient, gatewayId: string): Promise<void> {
  await Promise.all([
    queryClient.invalidateQueries({ queryKey: gatewayQueryKeys.all() }),
    queryClient.invalidateQueries({ queryKey: gatewayQueryKeys.detail(gatewayId) }),
  ]);
}
