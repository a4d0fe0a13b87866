import { GATEWAY_ENDPOINTS } from '@/domain/endpoints/gateway-endpoints';
import { type GatewayResource, getGatewayId } from '@/domain/gateways/gateway-resource';
import { usePaginatedFlatList } from '@/shell/queries/use-paginated-flat-list';
import { gatewayQueryKeys } from './gateway-query-keys';

export const useGatewayList = () =>
  usePaginatedFlatList<GatewayResource>({
    url: GATEWAY_ENDPOINTS.list(),
    queryKey: gatewayQueryKeys.mainList(),
    getRowId: getGatewayId,
  });
