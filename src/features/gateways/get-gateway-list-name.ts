import type { GatewayResource } from '@/domain/gateways/gateway-resource';

/** What a gateway is called on its own pages; one without a name goes by its serial number. */
export const getGatewayListName = ({ name, sn }: Pick<GatewayResource, 'name' | 'sn'>): string =>
  name?.trim() || sn;
