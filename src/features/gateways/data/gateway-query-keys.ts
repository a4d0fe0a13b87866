/** Beginnings of cache keys: one of them stands for every page and filter of its list. */
export const gatewayQueryKeys = {
  /** Every list of the account's gateways. */
  all: () => ['gateways'],
  mainList: () => ['gateways', 'mobile-management'],
  detail: (gatewayId?: string) => ['gateway-detail', gatewayId],
  /** The gateways that accept a device, asked for anew with each opening of the choice. */
  offered: (openCount: number) => ['available-gateways', 'mobile-gateway-binding', openCount],
  devices: (gatewayId?: string) => ['gateway-devices', 'mobile-management', gatewayId],
  deviceSearchFields: (gatewayId?: string) => ['gateway-devices', 'search-fields', gatewayId],
  /** The devices that a gateway could still take. */
  bindableDevices: (gatewayId?: string) => ['gateway-available-devices', 'mobile-management', gatewayId],
};
