import type { GatewayTslInfo } from '@/device-model/gateway-tsl-info';
import type { GatewayResource } from '@/domain/gateways/gateway-resource';
import { getGatewayModelBySN } from '@/domain/model/resolve-model';
import type { MockInitialNetwork } from './mock-runtime-config';

const WAN_UP = { link: 0, wan_status: 1, wlan_status: 2, cellular_status: 0 };

const createNetworkInfo = (network: MockInitialNetwork): GatewayTslInfo['network_info'] =>
  network.mode === 'static'
    ? {
        ...WAN_UP,
        wan_type: 0,
        wan_ip: network.ip,
        wan_mask: network.mask,
        wan_gw: network.gateway,
        wan_pri_dns: network.primaryDns,
        wan_sec_dns: network.secondaryDns,
      }
    : { ...WAN_UP, wan_type: 1, wan_pri_dns: '8.8.8.8' };

/** The properties of a gateway that isn't connected to the server yet. */
export const createGatewayTslInfo = (
  sn: string,
  model: string,
  network: MockInitialNetwork,
): GatewayTslInfo => ({
  device_info: {
    model: getGatewayModelBySN(sn) ?? model,
    region: 'US915',
    eui: sn,
    gateway_id: `local-${sn}`,
    firmware_version: 'v1.0',
    hardware_version: 'v1.0',
  },
  network_info: createNetworkInfo(network),
  qel_info: { connect_status: 0 },
});

/** Also used for the `gateway_id` of devices. */
export const getMockGatewayId = (sn: string): string => `mock-gateway-${sn.trim().toLowerCase()}`;

export function createGatewayResource(
  givenSn: string,
  name: string,
  deviceCount = 0,
  description = '',
): GatewayResource {
  const sn = givenSn.trim().toUpperCase();
  const created = Math.floor(Date.now() / 1000);
  return {
    gateway_id: getMockGatewayId(sn),
    sn,
    name,
    description,
    model: getGatewayModelBySN(sn) ?? 'PX70',
    hardware_version: 'v1.0',
    firmware_version: 'v1.0',
    communicate_type: 'lora',
    activation_status: 'active',
    online_status: 'online',
    running_status: 'normal',
    alarm_status: 'normal',
    status: 'online',
    device_count: deviceCount,
    created_at: created,
    updated_at: created,
  };
}

export function createGatewayDetailResource(gateway: GatewayResource): GatewayResource {
  const total = gateway.device_count ?? 0;
  return {
    ...gateway,
    telemetry: { memory_total: 256, memory_used: 96, storage_total: 1024, storage_used: 280 },
    network: {
      active_link: 'wan',
      wan_type: 'dhcp',
      wan_ip: '192.168.1.88',
      wan_mask: '255.255.255.0',
      wan_gw: '192.168.1.1',
      wan_pri_dns: '8.8.8.8',
      wan_sec_dns: '8.8.4.4',
    },
    attributes: { lora_freqband: 'US915', lora_channel: 'CH_0_7' },
    device_status_counts: { total, by_status: { online: total, offline: 0, inactive: 0, alarm: 0 } },
  };
}
