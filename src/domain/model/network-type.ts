import type { DeviceNetworkType } from './models';
import { MODELS_WITHOUT_SN, PRODUCTS } from './products';
import { resolveModelBySN } from './resolve-model';

const NETWORK_TYPES = new Map<string, DeviceNetworkType>([
  ...PRODUCTS.map(({ model, link }) => [model, link] as const),
  ...Object.entries(MODELS_WITHOUT_SN),
]);

/** How a model reaches the platform; `unknown` for the gateway and for codes that are no model. */
export function getDeviceModelNetworkType(model: string | null | undefined): DeviceNetworkType {
  return NETWORK_TYPES.get(model ?? '') ?? 'unknown';
}

/** The same for a serial number; `unknown` when it doesn't resolve. */
export function getDeviceSnNetworkType(sn: string): DeviceNetworkType {
  try {
    return getDeviceModelNetworkType(resolveModelBySN(sn));
  } catch {
    return 'unknown';
  }
}
