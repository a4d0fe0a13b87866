import type { DeviceInfo } from '@/domain/device/device-info';
import type { TslInfo } from '@/domain/device/tsl-info';
import { MODELS } from '@/domain/model/models';
import { resolveModelBySN } from '@/domain/model/resolve-model';
import type { ApiData, BaseDeviceModel, DeviceSources } from './base-device-model';
import { getNestedValue } from './fields/nested-value';
import type { MultiSourceOptions } from './fields/transformer';

export type DeviceModelClass = typeof BaseDeviceModel;

const classes = new Map<unknown, DeviceModelClass>();
const modelCodes = new Set<unknown>(Object.values(MODELS));

export function RegisterModel(codes: string | readonly string[]) {
  return <ModelClass extends DeviceModelClass>(modelClass: ModelClass): ModelClass => {
    for (const code of [codes].flat()) classes.set(code, modelClass);
    return modelClass;
  };
}

function findModelOfSn(sn: unknown): string | undefined {
  try {
    return resolveModelBySN(String(sn));
  } catch {
    // The serial number is unknown.
    return undefined;
  }
}

/** Uses the serial number only when the model is missing or unknown. */
function findClass(model: unknown, sn: unknown): DeviceModelClass | undefined {
  const isKnown = modelCodes.has(model) && model !== MODELS.UNKNOWN;
  return classes.get(isKnown ? model : (findModelOfSn(sn) ?? model));
}

const findClassOfTSL = (tsl: TslInfo | undefined) =>
  findClass(getNestedValue(tsl, 'product_model.value'), tsl?.product_sn);

const findClassOfRecord = (record: { model?: string; sn?: string } | undefined) =>
  findClass(record?.model, record?.sn);

/** `Fallback` is used when no class is registered for the device's model. */
export const ModelRegistry = {
  /** `identifier` is a model code or a serial number. */
  getModelClass: (identifier: string) => findClass(identifier, identifier),

  fromTSL: (tsl: TslInfo, Fallback: DeviceModelClass) => (findClassOfTSL(tsl) ?? Fallback).fromTSL(tsl),

  fromDeviceInfo: (info: DeviceInfo, Fallback: DeviceModelClass) =>
    (findClassOfRecord(info) ?? Fallback).fromDeviceInfo(info),

  fromAPI: (api: ApiData, Fallback: DeviceModelClass) => (findClassOfRecord(api) ?? Fallback).fromAPI(api),

  fromMultiSources(
    sources: DeviceSources,
    options: MultiSourceOptions | undefined,
    Fallback: DeviceModelClass,
  ): BaseDeviceModel {
    const Model = findClassOfTSL(sources.tsl) ?? findClassOfRecord(sources.api) ?? Fallback;
    return Model.fromMultiSources(sources, options);
  },
};
