/** Prefixes of cache keys: each matches all pages and filters of its list. */
export const gatewayQueryKeys = {
  /** Matches all lists of gateways. */
  all: () => ['gateways'],
  mainList: () => ['gateways', 'mobile-management'],
  detail: (gatewayId?: string) => ['gateway-detail', gatewayId],
  /** Gateways to which a device can be bound. `openCount` makes the sheet fetch a new list each time it opens. */
  offered: (openCount: number) => ['available-gateways', 'mobile-gateway-binding', openCount],
  devices: (gatewayId?: string) => ['gateway-devices', 'mobile-management', gatewayId],
  deviceSearchFields: (gatewayId?: string) => ['gateway-devices', 'search-fields', gatewayId],
  /** Devices that can be bound to the gateway. */
  bindableDevices: (gatewayId?: string) => ['gateway-available-devices', 'mobile-management', gatewayId],
};
