import type { ActivationStatus, AlarmStatus, OnlineStatus } from '../device/device-resource';

/** Statuses of a gateway, and also those by which the server counts a gateway's devices. */
export const GATEWAY_SERVER_STATUSES = ['online', 'offline', 'alarm', 'inactive', 'revoked'] as const;

export type GatewayServerStatus = (typeof GATEWAY_SERVER_STATUSES)[number];

export interface GatewayNetwork {
  active_link?: 'wan' | 'wlan' | 'cellular';
  wan_type?: string;
  wan_ip?: string;
  wan_mask?: string;
  wan_gw?: string;
  wan_pri_dns?: string;
  wan_sec_dns?: string;
  wlan_type?: string;
  wlan_ssid?: string;
  wlan_addr?: string;
  cellular_ip?: string;
  imei?: string;
  iccid?: string;
  modem_version?: string;
}

export interface GatewayTelemetry {
  memory_used?: number;
  memory_total?: number;
  storage_used?: number;
  storage_total?: number;
}

/** The server's gateway record. Timestamps are Unix seconds. */
export interface GatewayResource {
  gateway_id: string;
  sn: string;
  name?: string;
  description?: string;
  model?: string;
  hardware_version?: string;
  firmware_version?: string;
  communicate_type?: string;
  status?: GatewayServerStatus;
  activation_status?: ActivationStatus;
  online_status?: OnlineStatus;
  alarm_status?: AlarmStatus;
  running_status?: 'normal' | 'rebooting';
  device_count?: number;
  attributes?: { lora_freqband?: string; lora_channel?: string };
  created_at?: number;
  updated_at?: number;
  last_sync_at?: number;
  last_offline_at?: number;

  // Only in the detail response, not in lists
  network?: GatewayNetwork;
  device_status_counts?: { total?: number; by_status?: Partial<Record<GatewayServerStatus, number>> };
  telemetry?: GatewayTelemetry;
}

export const getGatewayId = ({ gateway_id, sn }: GatewayResource): string => gateway_id || sn;
