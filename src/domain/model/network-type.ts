import { MODELS, type ModelCode } from './models';
import { resolveModelBySN } from './resolve-model';

export type DeviceNetworkType = 'wifi' | 'lora' | 'cellular' | 'unknown';

const MODELS_BY_NETWORK_TYPE: Partial<Record<DeviceNetworkType, ModelCode[]>> = {
  unknown: ['-', 'PX70'],
  lora: ['TD412B', 'TD412E', 'TF412B', 'TF412E', 'TD527B', 'TD527E', 'TK436B', 'TK436E', 'TK527B', 'TK527E'],
  cellular: [
    'TD412C',
    'TD412F',
    'TD527C',
    'TD527F',
    'TK436C',
    'TK436F',
    'TK527C',
    'TK527F',
    'TK648',
    'TK739',
  ],
};

const NETWORK_TYPES = new Map<string, DeviceNetworkType>([
  ...Object.values(MODELS).map((model) => [model, 'wifi'] as const),
  ...Object.entries(MODELS_BY_NETWORK_TYPE).flatMap(([type, models]) =>
    models.map((model) => [model, type as DeviceNetworkType] as const),
  ),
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
