import type { DeviceDisplayContent } from './device-display-content';
import type { DeviceDisplayStatus } from './device-display-status';
import type { DeviceAttributes, DeviceTelemetry, GatewayAssociationStatus } from './device-resource';
import type { DeviceSignalLevel } from './device-signal-level';

/** A network that a device found around it, with the device's own names. */
export interface ScannedWifiItem {
  ssid: string;
  bssid: string;
  /** dBm. */
  rssi: number;
  security_mode: number;
  band: number;
}

export interface WifiStatusInfo {
  /** The WiFi module's own, in hexadecimal. */
  firmwareVersion?: string;
  band?: number;
  connectStatus?: number;
  channelId?: number;
  ssid?: string;
  securityMode?: number;
  ipv4?: string;
  ipv6?: string;
  bssid?: string;
  /** dBm. */
  rssi?: number;
  scanResult?: number;
  scannedWifi?: ScannedWifiItem[];
}

export interface LorawanSettingInfo {
  mode?: number;
  joinType?: number;
  adrMode?: number;
  netId?: string;
  devAddr?: string;
  devEui?: string;
  appEui?: string;
  appPort?: number;
  confirmedMode?: number;
  frequencyBand?: number;
  as923ChannelPlan?: number;
  protocolVersion?: number;
}

/** Settings as the device itself keeps them, with its own snake_case names. */
export type DeviceOwnSettings = Record<string, unknown>;

export interface WifiSettingInfo extends DeviceOwnSettings {
  ssid?: string;
  security_mode?: number;
  password?: string;
  /** Milliseconds; the one setting that the server knows too. */
  channel_scan_time?: number;
}

/** Where and how the device activates itself at the server. */
export interface HttpSettingInfo extends DeviceOwnSettings {
  server_address?: string;
  activate_port?: number;
  activate_path?: string;
  activate_flag?: number;
}

/**
 * A device as the app holds it. Any part may be missing: an edit or a write request holds a few fields only.
 * Which fields there are depends on the device's family; a record may carry further ones of its model.
 */
export interface DeviceInfo {
  tslVersion?: string;
  model?: string;
  /** The name the device advertises over Bluetooth. */
  localName?: string;
  /** The name given on the server. */
  name?: string;
  sn?: string;
  deviceEui?: string;
  hardwareVersion?: string;
  firmwareVersion?: string;
  deviceState?: number;
  oem?: string;
  /** Percent. */
  battery?: number;
  supplyMode?: number | string;
  /** Milliseconds, unlike the server's times below. */
  updateTime?: number;
  /** The server's identifier; a record read over Bluetooth has none. */
  deviceId?: string;
  productId?: string | number;
  display?: DeviceDisplayContent;
  description?: string;
  communicateType?: string;
  resourceStatus?: DeviceDisplayStatus;
  signalLevel?: DeviceSignalLevel;
  activationStatus?: string;
  onlineStatus?: string;
  alarmStatus?: string;
  runningStatus?: string;
  attributes?: DeviceAttributes;
  telemetry?: DeviceTelemetry;
  /** Unix seconds, as are the two below. */
  createdAt?: number;
  lastSyncAt?: number;
  lastOfflineAt?: number;
  activationToken?: string;

  // LoRa devices
  lorawanSetting?: LorawanSettingInfo;
  gatewayAssociationStatus?: GatewayAssociationStatus;
  gatewayId?: string;
  loraSignal?: { rssi?: number; snr?: number };

  // WiFi devices
  wifiStatus?: WifiStatusInfo;
  wifiSetting?: WifiSettingInfo;
  mqttStatus?: { connectStatus?: number };
  mqttSetting?: DeviceOwnSettings;
  httpStatus?: { activateStatus?: number };
  httpSetting?: HttpSettingInfo;

  // The TD412 series
  /** Degrees Celsius. */
  temperature?: number;
  reportingInterval?: number;
  networkConnectionType?: number;
}
