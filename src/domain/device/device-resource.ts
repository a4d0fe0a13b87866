import type { DeviceDisplayContent } from './device-display-content';
import type { ServerDeviceStatus } from './device-display-status';
import type { DeviceSignalLevel } from './device-signal-level';

export type ActivationStatus = 'active' | 'inactive' | 'revoked';
export type OnlineStatus = 'online' | 'offline';
export type AlarmStatus = 'normal' | 'alarm';
export type DeviceRunningStatus = 'normal' | 'rebooting' | 'upgrading';
export type DeviceCommunicateType = 'wifi' | 'lora';
export type GatewayAssociationStatus = 'bound' | 'unbound' | 'gateway_revoked';

export interface DeviceTelemetry {
  /** Percent. */
  battery?: number | null;
  power_supply_type?: number | string | null;
  ble_name?: string | null;
  wifi_rssi?: number | null;
  wifi_ipv4?: string | null;
  wifi_ipv6?: string | null;
  wifi_ssid?: string | null;
  lora_rssi?: number | null;
  lora_snr?: number | null;
  [other: string]: unknown;
}

export interface DeviceAttributes {
  lora_freqband?: string | null;
  [other: string]: unknown;
}

/** The server's device record. Timestamps are Unix seconds. */
export interface DeviceResource {
  device_id: string;
  sn: string;
  name?: string;
  model?: string;
  product_id?: string | number;
  description?: string;
  hardware_version?: string;
  firmware_version?: string;
  communicate_type?: DeviceCommunicateType;
  /** The overall status. Takes precedence over the individual statuses below. */
  status?: ServerDeviceStatus;
  signal_level?: DeviceSignalLevel | null;
  activation_status?: ActivationStatus;
  online_status?: OnlineStatus;
  alarm_status?: AlarmStatus;
  running_status?: DeviceRunningStatus;
  telemetry?: DeviceTelemetry;
  display?: DeviceDisplayContent | null;
  gateway_id?: string | null;
  gateway_association_status?: GatewayAssociationStatus;
  attributes?: DeviceAttributes;
  settings?: { wifi?: Record<string, unknown> };
  activation_token?: string;
  created_at?: number;
  updated_at?: number;
  last_sync_at?: number;
  last_offline_at?: number;
}

export const getDeviceId = ({ device_id }: DeviceResource): string => device_id;

export const getDeviceSelectionKey = getDeviceId;
