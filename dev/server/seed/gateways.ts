/*
 * Builds the gateway records by laying a short list of special cases over common defaults. An
 * entry states only what differs, and its position determines the gateway id and the generated
 * serial number.
 */
import type { GatewayResource } from '../../../src/domain/gateways/gateway-resource.ts';
import { FLEET_IDENTITIES } from '../../devices/fleet-identities.ts';
import { GATEWAY_MODEL, serialNumber } from './models.ts';
import type { Random } from './random.ts';

/**
 * Bytes, the unit of the memory and storage figures below.
 */
const MB = 1024 * 1024;

/**
 * Looked up once when the module loads. The first gateway in the list takes its serial number from
 * this identity.
 */
const NEARBY = FLEET_IDENTITIES.find(({ isRegistered }) => isRegistered);

const GATEWAYS: (Partial<GatewayResource> & { name: string })[] = [
  { name: 'Warehouse north', sn: NEARBY?.sn },
  {
    name: 'Warehouse south',
    network: { active_link: 'wlan', wlan_type: 'sta', wlan_ssid: 'Depot-Floor', wlan_addr: '10.20.3.7' },
  },
  { name: 'Store floor', alarm_status: 'alarm' },
  {
    name: 'Loading dock',
    network: {
      active_link: 'cellular',
      cellular_ip: '100.64.8.2',
      imei: '860000000000017',
      iccid: '8949000000000000017',
    },
  },
  { name: 'Terminal B', online_status: 'offline' },
  { name: '展厅 网关' },
  { name: 'Spare, shelf 2', activation_status: 'inactive', online_status: 'offline' },
];

/**
 * Default network of gateways that don't state their own. They share this one object, so replace a
 * gateway's `network` instead of changing its fields.
 */
const WAN = {
  active_link: 'wan' as const,
  wan_type: 'dhcp',
  wan_ip: '10.20.1.14',
  wan_mask: '255.255.255.0',
  wan_gw: '10.20.1.1',
  wan_pri_dns: '10.20.1.1',
  wan_sec_dns: '9.9.9.9',
};

/**
 * The entry is spread last and replaces whole values instead of merging them: a gateway with its
 * own `network` keeps none of the `WAN` fields.
 */
export const seedGateways = (now: number, random: Random): GatewayResource[] =>
  GATEWAYS.map((gateway, index) => ({
    gateway_id: String(301 + index),
    sn: serialNumber(GATEWAY_MODEL, 0x3b00c100 + index * 11),
    model: GATEWAY_MODEL.model,
    description: '',
    hardware_version: 'V2.0',
    firmware_version: '60.0.0.46',
    activation_status: 'active',
    online_status: 'online',
    alarm_status: 'normal',
    running_status: 'normal',
    attributes: { lora_freqband: 'EU868', lora_channel: '8' },
    network: WAN,
    telemetry: {
      memory_used: random.between(90, 200) * MB,
      memory_total: 512 * MB,
      storage_used: random.between(700, 3000) * MB,
      storage_total: 7400 * MB,
    },
    created_at: now - 400 * 24 * 3600,
    last_sync_at: now - random.between(5, 300),
    ...(gateway.online_status === 'offline' && { last_offline_at: now - 5 * 3600 }),
    ...gateway,
  }));
