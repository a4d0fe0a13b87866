import type { BlePeripheral } from '@/ble/ble-peripheral';
import type { ModelCode } from '@/domain/model/models';
import { getDeviceSnNetworkType } from '@/domain/model/network-type';
import { getGatewayModelBySN, getModelBySN } from '@/domain/model/resolve-model';
import type { AddDeviceQrCode } from './parse-add-device-qr-url';

export type AddTargetType = 'wifiDevice' | 'loraDevice' | 'gateway' | 'unknown';

/** The device or gateway that is being added. */
export interface AddDeviceTarget {
  source: 'qr' | 'ble';
  targetType: AddTargetType;
  /** In uppercase. Empty when the peripheral doesn't advertise a serial number. */
  sn: string;
  model?: ModelCode;
  rawQrUrl?: string;
  peripheralId?: string;
}

type AddTargetSource = { source: 'qr'; qr: AddDeviceQrCode } | { source: 'ble'; peripheral: BlePeripheral };

function identify(sn: string): Pick<AddDeviceTarget, 'targetType' | 'model'> {
  const gatewayModel = getGatewayModelBySN(sn);
  if (gatewayModel) return { targetType: 'gateway', model: gatewayModel };
  const networkType = getDeviceSnNetworkType(sn);
  if (networkType !== 'wifi' && networkType !== 'lora') return { targetType: 'unknown' };
  return { targetType: `${networkType}Device`, model: getModelBySN(sn) };
}

/** Derives the type and the model from the serial number. */
export function resolveAddDeviceTarget(input: AddTargetSource): AddDeviceTarget {
  if (input.source === 'qr') {
    const { sn, rawQrUrl } = input.qr;
    return { source: 'qr', sn: sn.toUpperCase(), ...identify(sn.toUpperCase()), rawQrUrl };
  }
  const { id, sn = '' } = input.peripheral;
  return { source: 'ble', sn: sn.toUpperCase(), ...identify(sn.toUpperCase()), peripheralId: id };
}
