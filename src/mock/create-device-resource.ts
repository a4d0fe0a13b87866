import type { DeviceResource } from '@/domain/device/device-resource';
import { getDeviceSnNetworkType } from '@/domain/model/network-type';
import { getModelBySN } from '@/domain/model/resolve-model';
import { getMockGatewayId } from './mock-gateway-records';

export interface NewDevice {
  sn: string;
  name?: string;
  description?: string;
  gatewaySn?: string;
}

export function createDeviceResource({
  name,
  description = '',
  gatewaySn,
  ...given
}: NewDevice): DeviceResource {
  const sn = given.sn.trim().toUpperCase();
  const isLora = getDeviceSnNetworkType(sn) === 'lora';
  const created = Math.floor(Date.now() / 1000);
  return {
    device_id: `mock-device-${sn.toLowerCase()}`,
    sn,
    name: name ?? sn,
    model: getModelBySN(sn) ?? 'TD412D',
    description,
    hardware_version: 'v1.0',
    firmware_version: 'v1.0',
    communicate_type: isLora ? 'lora' : 'wifi',
    ...(gatewaySn && { gateway_id: getMockGatewayId(gatewaySn) }),
    alarm_status: 'normal',
    activation_status: 'active',
    online_status: 'online',
    running_status: 'normal',
    ...(isLora && { gateway_association_status: gatewaySn ? 'bound' : 'unbound' }),
    status: 'online',
    signal_level: 'good',
    telemetry: isLora
      ? { lora_rssi: -82, lora_snr: 4, communicate_type: 'lora' }
      : { wifi_rssi: -48, communicate_type: 'wifi' },
    created_at: created,
    updated_at: created,
  };
}
