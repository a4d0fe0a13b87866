import { useMemo } from 'react';
import { GATEWAY_ENDPOINTS } from '@/domain/endpoints/gateway-endpoints';
import { getGatewayDeviceFilterOptions } from '@/domain/gateways/gateway-device-filters';
import { useSearchFields } from '@/shell/queries/use-search-fields';
import { gatewayQueryKeys } from './gateway-query-keys';

export function useGatewayDeviceSearchFields(gatewayId?: string) {
  const { data, isError, isLoading, refetch } = useSearchFields({
    url: GATEWAY_ENDPOINTS.deviceSearchFields(gatewayId ?? '-'),
    queryKey: gatewayQueryKeys.deviceSearchFields(gatewayId),
    enabled: Boolean(gatewayId),
  });
  const options = useMemo(() => getGatewayDeviceFilterOptions(data), [data]);
  return { ...options, isError, isLoading, refetch };
}
