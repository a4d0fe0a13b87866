import { useQuery } from '@tanstack/react-query';
import type { NormalizedHttpError } from '@/core/http/normalized-http-error';
import { useIsRecordGone } from '@/core/queries/gone-records';
import { GATEWAY_ENDPOINTS } from '@/domain/endpoints/gateway-endpoints';
import type { GatewayResource } from '@/domain/gateways/gateway-resource';
import { httpClient } from '@/shell/services/services';
import { gatewayQueryKeys } from './gateway-query-keys';

async function fetchGatewayDetail(gatewayId?: string, signal?: AbortSignal): Promise<GatewayResource> {
  if (!gatewayId) throw new Error('gateway_id is required');
  const reply = await httpClient.get<GatewayResource>(GATEWAY_ENDPOINTS.detail(gatewayId), { signal });
  return reply.data;
}

export function useGatewayDetail(gatewayId?: string) {
  const query = useQuery<GatewayResource, NormalizedHttpError>({
    queryKey: gatewayQueryKeys.detail(gatewayId),
    queryFn: ({ signal }) => fetchGatewayDetail(gatewayId, signal),
    enabled: Boolean(gatewayId),
  });
  const isGone = useIsRecordGone(query.error);
  return { ...query, data: isGone ? undefined : query.data };
}
