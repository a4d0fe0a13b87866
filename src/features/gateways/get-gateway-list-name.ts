import type { GatewayResource } from '@/domain/gateways/gateway-resource';

export const getGatewayListName = ({ name, sn }: Pick<GatewayResource, 'name' | 'sn'>): string =>
  name?.trim() || sn;
