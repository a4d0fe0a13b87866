import type { DeviceInfo } from '@/domain/device/device-info';
import type { TslInfo } from '@/domain/device/tsl-info';
import { isRecord } from '@/domain/is-record';
import type { ApiData, DeviceSources } from './base-device-model';
import { isEmpty } from './fields/nested-value';
import { GenericLoRaDeviceModel } from './lora-device-model';
import type { DeviceModelClass } from './model-registry';
import { UnknownDeviceModel } from './unknown-device-model';
import { GenericWiFiDeviceModel } from './wifi-device-model';

/** Data that shows the network type of a device whose model has no class. */
interface Evidence {
  tslInfo?: TslInfo;
  deviceInfo?: DeviceInfo;
  apiData?: ApiData;
}

const hasMeaningfulValue = (value: unknown) =>
  !isEmpty(value) && (typeof value !== 'object' || Object.keys(value).length > 0);

const hasAnyOf = (record: unknown, keys: readonly string[]) =>
  isRecord(record) && keys.some((key) => hasMeaningfulValue(record[key]));

const hasGenericLoRaTslInfo = (tsl: TslInfo) => hasAnyOf(tsl, ['lorawan_configuration_settings']);

const hasGenericWiFiTslInfo = (tsl: TslInfo) =>
  hasAnyOf(tsl, [
    'wifi_status',
    'wifi_settings',
    'http_status',
    'http_settings',
    'mqtt_status',
    'mqtt_settings',
  ]);

const hasGenericLoRaDeviceInfo = (info: DeviceInfo) =>
  info.communicateType
    ? info.communicateType === 'lora'
    : hasAnyOf(info, ['loraSignal', 'lorawanSetting', 'gatewayId', 'gatewayAssociationStatus']);

const hasGenericWiFiDeviceInfo = (info: DeviceInfo) =>
  info.communicateType
    ? info.communicateType === 'wifi'
    : hasAnyOf(info, ['wifiStatus', 'wifiSetting', 'httpStatus', 'httpSetting', 'mqttStatus', 'mqttSetting']);

/** Returns undefined for types without a generic class. */
const getStatedType = ({ communicate_type: type }: ApiData) =>
  type === 'wifi' || type === 'lora' ? type : undefined;

function hasGenericLoRaApiInfo(api: ApiData): boolean {
  const stated = getStatedType(api);
  if (stated) return stated === 'lora';
  return (
    api.telemetry?.communicate_type === 'lora' ||
    hasAnyOf(api.telemetry, ['lora_rssi', 'lora_snr']) ||
    hasAnyOf(api, ['gateway_id', 'gateway_association_status'])
  );
}

function hasGenericWiFiApiInfo(api: ApiData): boolean {
  const stated = getStatedType(api);
  if (stated) return stated === 'wifi';
  return (
    hasAnyOf(api.telemetry, ['wifi_rssi', 'wifi_signal', 'wifi_ipv4', 'wifi_ipv6', 'wifi_ssid']) ||
    hasAnyOf(api.settings, ['wifi'])
  );
}

interface CapabilityFallback {
  name: string;
  Model: DeviceModelClass;
  matches: (evidence: Evidence) => boolean;
}

/** The first match is used: LoRa properties in one source take precedence over WiFi properties in another. */
const CAPABILITY_FALLBACKS: readonly CapabilityFallback[] = [
  {
    name: 'generic-lora',
    Model: GenericLoRaDeviceModel,
    matches: ({ tslInfo, deviceInfo, apiData }) =>
      Boolean(
        (tslInfo && hasGenericLoRaTslInfo(tslInfo)) ||
          (deviceInfo && hasGenericLoRaDeviceInfo(deviceInfo)) ||
          (apiData && hasGenericLoRaApiInfo(apiData)),
      ),
  },
  {
    name: 'generic-wifi',
    Model: GenericWiFiDeviceModel,
    matches: ({ tslInfo, deviceInfo, apiData }) =>
      Boolean(
        (tslInfo && hasGenericWiFiTslInfo(tslInfo)) ||
          (deviceInfo && hasGenericWiFiDeviceInfo(deviceInfo)) ||
          (apiData && hasGenericWiFiApiInfo(apiData)),
      ),
  },
];

export function resolveCapabilityFallbackModel(evidence: Evidence): DeviceModelClass | undefined {
  return CAPABILITY_FALLBACKS.find(({ matches }) => matches(evidence))?.Model;
}

export function resolveTslFallbackModel(tslInfo: TslInfo, Fallback?: DeviceModelClass): DeviceModelClass {
  return Fallback ?? resolveCapabilityFallbackModel({ tslInfo }) ?? UnknownDeviceModel;
}

export function resolveDeviceInfoFallbackModel(
  deviceInfo: DeviceInfo,
  Fallback?: DeviceModelClass,
): DeviceModelClass {
  return resolveDeviceInfoIdentifierFallbackModel(deviceInfo, Fallback) ?? UnknownDeviceModel;
}

export function resolveApiFallbackModel(apiData: ApiData, Fallback?: DeviceModelClass): DeviceModelClass {
  return Fallback ?? resolveCapabilityFallbackModel({ apiData }) ?? UnknownDeviceModel;
}

export function resolveMultiSourcesFallbackModel(
  { tsl, api }: DeviceSources,
  Fallback?: DeviceModelClass,
): DeviceModelClass {
  return Fallback ?? resolveCapabilityFallbackModel({ tslInfo: tsl, apiData: api }) ?? UnknownDeviceModel;
}

/** Returns undefined instead of `UnknownDeviceModel`, because data written to a device must fit its model. */
export function resolveDeviceInfoIdentifierFallbackModel(
  deviceInfo: DeviceInfo,
  Fallback?: DeviceModelClass,
): DeviceModelClass | undefined {
  return Fallback ?? resolveCapabilityFallbackModel({ deviceInfo });
}
