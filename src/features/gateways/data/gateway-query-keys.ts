/** Beginnings of cache keys: one of them stands for every page and filter of its list. */
export const gatewayQueryKeys = {
  detail: (gatewayId?: string) => ['gateway-detail', gatewayId],
  /** The gateways that accept a device, asked for anew with each opening of the choice. */
  offered: (openCount: number) => ['available-gateways', 'mobile-gateway-binding', openCount],
};
