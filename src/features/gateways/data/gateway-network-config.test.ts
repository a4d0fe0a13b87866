import {
  buildGatewayNetworkPatch,
  buildInitialGatewayNetworkConfig,
  type GatewayNetworkConfig,
} from './gateway-network-config';
import { resolveGatewayQelConnectStatus } from './gateway-platform-connection';

const STATIC: GatewayNetworkConfig = {
  wanType: 'static',
  ip: ' 10.0.0.9',
  mask: '255.255.255.0 ',
  gateway: '10.0.0.1',
  dns: '1.1.1.1',
};

it('writes only the fields that the WAN type needs, and throws for invalid addresses', () => {
  expect(buildGatewayNetworkPatch({ ...STATIC, wanType: 'dhcp', dns: ' 1.1.1.1 ' })).toEqual({
    network_info: { wan_type: 1, wan_pri_dns: '1.1.1.1' },
  });
  expect(buildGatewayNetworkPatch(STATIC)).toEqual({
    network_info: {
      wan_type: 0,
      wan_pri_dns: '1.1.1.1',
      wan_ip: '10.0.0.9',
      wan_mask: '255.255.255.0',
      wan_gw: '10.0.0.1',
    },
  });
  expect(() => buildGatewayNetworkPatch({ ...STATIC, gateway: undefined })).toThrow(
    'Invalid static IPv4 address',
  );
  expect(() => buildGatewayNetworkPatch({ ...STATIC, ip: '', dns: '1.1.1' })).toThrow(
    'Invalid DNS IPv4 address',
  );
});

it.each([
  [
    { wan_type: 2, wan_ip: '10.0.0.9' },
    { wanType: 'dhcp', dns: '8.8.8.8' },
  ],
  [
    { wan_type: 0, wan_mask: '255.0.0.0', wan_pri_dns: '' },
    { wanType: 'static', mask: '255.0.0.0', dns: '' },
  ],
])('the form starts with the settings of the gateway: %j', (network_info, config) => {
  expect(buildInitialGatewayNetworkConfig({ network_info })).toEqual(config);
});

it('a gateway counts as connected only when it reports the number 2', () => {
  const stages = [2, 1, 0, undefined, '2' as never].map(
    (status) => resolveGatewayQelConnectStatus(status).stage,
  );
  expect(stages).toEqual(['connected', 'connecting', 'disconnected', 'disconnected', 'disconnected']);
});
