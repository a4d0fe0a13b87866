import { isSerialNumber } from './is-serial-number';
import { MODELS, type ModelCode } from './models';
import { PnModelMap, SnModelMap } from './serial-number-maps';

// A serial number has 16 hexadecimal digits: 4 for the model group, 8 that the app ignores, 3 for the model within its
// group, and 1 that the app ignores as well.

/** Returns the model group. Only the first four characters of `sn` matter. */
export function getMainModelBySnPrefix(sn: string): string | undefined {
  return SnModelMap[sn.slice(0, 4)];
}

/** Throws for an invalid serial number or an unknown model. */
export function resolveModelBySN(sn: string): ModelCode {
  const group = isSerialNumber(sn) ? getMainModelBySnPrefix(sn) : undefined;
  const model = group && PnModelMap[group]?.[sn.slice(12, 15)];
  if (!model) throw new Error(`Invalid SN: ${sn}`);
  return model;
}

/** For an invalid serial number, logs a warning and returns undefined, or throws if `quiet` is false. */
export function getModelBySN(sn: string, quiet = true): ModelCode | undefined {
  try {
    return resolveModelBySN(sn);
  } catch (error) {
    if (!quiet) throw error;
    console.warn((error as Error).message);
    return undefined;
  }
}

/** Returns undefined for devices that aren't gateways, and for invalid serial numbers. */
export function getGatewayModelBySN(sn: string): ModelCode | undefined {
  try {
    const model = resolveModelBySN(sn);
    return model === MODELS.PX70 ? model : undefined;
  } catch {
    return undefined;
  }
}

export function isGatewaySn(sn: string): boolean {
  return getGatewayModelBySN(sn) !== undefined;
}

/** Doesn't validate the serial number. Returns the model group if the model is unknown. */
export function getDeviceModel(sn = ''): string | undefined {
  const group = getMainModelBySnPrefix(sn);
  return group && (PnModelMap[group]?.[sn.slice(-4, -1)] ?? group);
}
