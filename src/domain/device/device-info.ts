import type { DeviceDisplayContent } from './device-display-content';
import type { DeviceDisplayStatus } from './device-display-status';
import type { DeviceAttributes, DeviceTelemetry, GatewayAssociationStatus } from './device-resource';
import type { DeviceSignalLevel } from './device-signal-level';

/** A network from a device's WiFi scan. Property names are those of the device protocol. */
export interface ScannedWifiItem {
  ssid: string;
  bssid: string;
  /** dBm. */
  rssi: number;
  security_mode: number;
  band: number;
}

export interface WifiStatusInfo {
  /** Of the WiFi module, in hexadecimal. */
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

/** Settings in the device's own format, with snake_case names. */
export type DeviceOwnSettings = Record<string, unknown>;

export interface WifiSettingInfo extends DeviceOwnSettings {
  ssid?: string;
  security_mode?: number;
  password?: string;
  /** Milliseconds. The only WiFi setting that the server stores too. */
  channel_scan_time?: number;
}

/** Settings of the HTTP request that activates the device on the server. */
export interface HttpSettingInfo extends DeviceOwnSettings {
  server_address?: string;
  activate_port?: number;
  activate_path?: string;
  activate_flag?: number;
}

/**
 * The app's device record. Every property is optional, since the type is also used for edits and write requests.
 * Which properties exist depends on the device family. A record may also contain properties that aren't listed here.
 */
export interface DeviceInfo {
  tslVersion?: string;
  model?: string;
  /** The name advertised over Bluetooth. */
  localName?: string;
  /** The name set on the server. */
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
  /** Unix milliseconds, unlike the timestamps in seconds below. */
  updateTime?: number;
  /** Assigned by the server. Undefined in a record read over Bluetooth. */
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
  /** Unix seconds, like `lastSyncAt` and `lastOfflineAt`. */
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
