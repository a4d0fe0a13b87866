import type { DeviceNetworkType } from './models';
import { MODELS_WITHOUT_SN, PRODUCTS } from './products';
import { resolveModelBySN } from './resolve-model';

const NETWORK_TYPES = new Map<string, DeviceNetworkType>([
  ...PRODUCTS.map(({ model, link }) => [model, link] as const),
  ...Object.entries(MODELS_WITHOUT_SN),
]);

/** Returns "unknown" for the gateway and for unknown models. */
export function getDeviceModelNetworkType(model: string | null | undefined): DeviceNetworkType {
  return NETWORK_TYPES.get(model ?? '') ?? 'unknown';
}

/** Returns "unknown" for gateways and for invalid serial numbers. */
export function getDeviceSnNetworkType(sn: string): DeviceNetworkType {
  try {
    return getDeviceModelNetworkType(resolveModelBySN(sn));
  } catch {
    return 'unknown';
  }
}
