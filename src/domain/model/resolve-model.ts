import { isSerialNumber } from './is-serial-number';
import { MODELS, type ModelCode } from './models';
import { PnModelMap, SnModelMap } from './serial-number-maps';

// A serial number is 4 digits naming a model group, 8 characters of no meaning here, 3 digits choosing
// the model within the group, and 1 more character.

/** The model group of a serial number's first four characters. */
export function getMainModelBySnPrefix(sn: string): string | undefined {
  return SnModelMap[sn.slice(0, 4)];
}

/** The model of a serial number; fails when the serial number names none. */
export function resolveModelBySN(sn: string): ModelCode {
  const group = isSerialNumber(sn) ? getMainModelBySnPrefix(sn) : undefined;
  const model = group && PnModelMap[group]?.[sn.slice(12, 15)];
  if (!model) throw new Error(`Invalid SN: ${sn}`);
  return model;
}

/** The model of a serial number. Unless `quiet` is false, an invalid one only leaves a console warning. */
export function getModelBySN(sn: string, quiet = true): ModelCode | undefined {
  try {
    return resolveModelBySN(sn);
  } catch (error) {
    if (!quiet) throw error;
    console.warn((error as Error).message);
    return undefined;
  }
}

/** The model when the serial number is a gateway's. */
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

/** A lenient reading without any check: the model, or its group when the product number names none. */
export function getDeviceModel(sn = ''): string | undefined {
  const group = getMainModelBySnPrefix(sn);
  return group && (PnModelMap[group]?.[sn.slice(-4, -1)] ?? group);
}
