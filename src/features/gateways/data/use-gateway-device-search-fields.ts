import { useQuery } from '@tanstack/react-query';
import { useMemo } from 'react';
import { GATEWAY_ENDPOINTS } from '@/domain/endpoints/gateway-endpoints';
import { getGatewayDeviceFilterOptions } from '@/domain/gateways/gateway-device-filters';
import type { SearchFieldDefinition } from '@/domain/search/search-fields';
import { httpClient } from '@/shell/services/services';
import { gatewayQueryKeys } from './gateway-query-keys';

async function fetchDeviceSearchFields(gatewayId = '-'): Promise<SearchFieldDefinition[]> {
  const path = GATEWAY_ENDPOINTS.deviceSearchFields(gatewayId);
  const reply = await httpClient.get<{ data?: SearchFieldDefinition[] | null }>(path);
  return reply.data.data ?? [];
}

/** What the devices of a gateway can be narrowed to. */
export function useGatewayDeviceSearchFields(gatewayId?: string) {
  const { data, isError, isLoading, refetch } = useQuery({
    queryKey: gatewayQueryKeys.deviceSearchFields(gatewayId),
    queryFn: () => fetchDeviceSearchFields(gatewayId),
    enabled: Boolean(gatewayId),
    retry: false,
    refetchOnWindowFocus: false,
  });
  const options = useMemo(() => getGatewayDeviceFilterOptions(data), [data]);
  return { ...options, isError, isLoading, refetch };
}
