import { GatewayModel } from './gateway-model';

it('reads the network settings of a gateway', () => {
  const tslInfo = {
    device_info: { model: 'PX70', gateway_id: 'g1' },
    network_info: { wan_type: 1, wan_ip: '10.0.0.2', wan_gw: '10.0.0.1', wan_pri_dns: '8.8.8.8', link: 1 },
  };
  const gateway = GatewayModel.fromTSL(tslInfo);
  expect([gateway.model, gateway.gatewayId, gateway.getWanTypeText()]).toEqual(['PX70', 'g1', 'DHCP Client']);
  expect(gateway.getNetworkConfig()).toEqual({
    wanType: 1,
    mode: 'dhcp',
    ip: '10.0.0.2',
    gateway: '10.0.0.1',
    primaryDns: '8.8.8.8',
  });
  expect(gateway.toTSL()).toBe(tslInfo);
});

it.each([
  [{}, '-', undefined],
  [{ network_info: { wan_type: 3 } }, undefined, undefined],
  [{ network_info: { wan_type: 0 } }, 'Static IP', 'static'],
])('returns the text and the mode for the WAN type of %j', (tslInfo, text, mode) => {
  const gateway = new GatewayModel(tslInfo);
  expect([gateway.getWanTypeText(), gateway.getNetworkConfig().mode]).toEqual([text, mode]);
});

it('omits read-only properties from the writable patch', () => {
  const qel_info = { auth_addr: 'a', auth_token: 't', connect_status: 2 };
  const gateway = new GatewayModel({ network_info: { wan_type: 0, link: 1 }, qel_info });
  const patch = gateway.toWritablePatch();
  expect(patch).toStrictEqual({
    network_info: { wan_type: 0 },
    qel_info: { auth_addr: 'a', auth_token: 't' },
  });
  expect(qel_info.connect_status).toBe(2);
  expect(new GatewayModel({ network_info: { link: 1 } }).toWritablePatch()).toStrictEqual({});
});
