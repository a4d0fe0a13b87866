import type { DeviceInfo, WifiSettingInfo } from '@/domain/device/device-info';
import type { DeviceTelemetry } from '@/domain/device/device-resource';
import { BaseDeviceModel, type ClassWith } from './base-device-model';
import { declareFields, Property } from './fields/property';
import { buildPlainRecord } from './fields/property-model';
import { HTTPStatusModel } from './http-status-model';
import { MQTTStatusModel } from './mqtt-status-model';
import { WiFiStatusModel } from './wifi-status-model';

const wifiFields = {
  wifiStatus: Property({
    sources: { tsl: 'wifi_status', api: 'telemetry' },
    propertyModel: WiFiStatusModel,
    fromAPI: ({ wifi_rssi: rssi, wifi_ipv4: ipv4, wifi_ipv6: ipv6, wifi_ssid: ssid }: DeviceTelemetry) =>
      WiFiStatusModel.fromPlain({ rssi, ipv4, ipv6, ssid }),
    toAPI: ({ rssi, ipv4, ipv6, ssid }: WiFiStatusModel) =>
      buildPlainRecord({ wifi_rssi: rssi, wifi_ipv4: ipv4, wifi_ipv6: ipv6, wifi_ssid: ssid }),
  }),
  wifiSetting: Property({
    sources: { tsl: 'wifi_settings', api: 'settings.wifi' },
    fromAPI: ({ channel_scan_time }: WifiSettingInfo) => buildPlainRecord({ channel_scan_time }),
  }),
  mqttStatus: Property({ tsl: 'mqtt_status', propertyModel: MQTTStatusModel }),
  mqttSetting: Property({ tsl: 'mqtt_settings' }),
  httpStatus: Property({ tsl: 'http_status', propertyModel: HTTPStatusModel }),
  httpSetting: Property({ tsl: 'http_settings' }),
};

/** In a model, these nested records are instances of their own classes. */
interface WiFiDeviceInfo extends DeviceInfo {
  wifiStatus?: WiFiStatusModel;
  mqttStatus?: MQTTStatusModel;
  httpStatus?: HTTPStatusModel;
}

const WiFiFields = BaseDeviceModel as ClassWith<
  typeof BaseDeviceModel,
  Pick<WiFiDeviceInfo, keyof typeof wifiFields>
>;

/** A device that joins a WiFi network, activates itself over HTTP and then keeps an MQTT connection. */
export class WiFiDeviceModel extends WiFiFields {
  isWiFiConnected(): boolean {
    return this.wifiStatus?.isConnected() ?? false;
  }

  isWiFiConnecting(): boolean {
    return this.wifiStatus?.isConnecting() ?? false;
  }

  override getDeviceSignalTelemetry(): DeviceTelemetry {
    const { telemetry, wifiStatus } = this;
    return { ...telemetry, wifi_rssi: wifiStatus?.rssi ?? telemetry?.wifi_rssi };
  }

  override getDeviceSignalFallbackCommunicateType(): string {
    return this.communicateType ?? 'wifi';
  }

  isServerConnected(): boolean {
    return Boolean(this.httpStatus?.isActivated() && this.mqttStatus?.isConnected());
  }

  /** Activation over HTTP comes first: the MQTT status is only used when there is no HTTP status. */
  isServerConnecting(): boolean {
    return this.httpStatus?.isActivating() ?? this.mqttStatus?.isConnecting() ?? false;
  }

  getHttpServerAddress(): string | undefined {
    return this.httpSetting?.server_address;
  }
}

declareFields(WiFiDeviceModel, wifiFields);

/** For WiFi devices whose model has no class of its own. */
export class GenericWiFiDeviceModel extends WiFiDeviceModel {}
