import type { DeviceInfo } from '@/domain/device/device-info';
import type { TslInfo } from '@/domain/device/tsl-info';
import type { ApiData, BaseDeviceModel, DeviceSources } from './base-device-model';
import {
  resolveApiFallbackModel,
  resolveDeviceInfoFallbackModel,
  resolveDeviceInfoIdentifierFallbackModel,
  resolveMultiSourcesFallbackModel,
  resolveTslFallbackModel,
} from './fallback-model';
import type { MultiSourceOptions } from './fields/transformer';
import { type DeviceModelClass, ModelRegistry } from './model-registry';
// Imported for its side effect: registers the class of each model.
import './per-model-classes';

/**
 * Creates a model object from any form of a device. The device's model determines the class. If there is no class for
 * the model, `Fallback` is used, or without `Fallback` a generic class that fits the data.
 */
export const DeviceModel = {
  fromTSL: (tsl: TslInfo, Fallback?: DeviceModelClass): BaseDeviceModel =>
    ModelRegistry.fromTSL(tsl, resolveTslFallbackModel(tsl, Fallback)),

  fromDeviceInfo: (info: DeviceInfo, Fallback?: DeviceModelClass): BaseDeviceModel =>
    ModelRegistry.fromDeviceInfo(info, resolveDeviceInfoFallbackModel(info, Fallback)),

  fromAPI: (api: ApiData, Fallback?: DeviceModelClass): BaseDeviceModel =>
    ModelRegistry.fromAPI(api, resolveApiFallbackModel(api, Fallback)),

  fromMultiSources: (
    sources: DeviceSources,
    options?: MultiSourceOptions,
    Fallback?: DeviceModelClass,
  ): BaseDeviceModel =>
    ModelRegistry.fromMultiSources(sources, options, resolveMultiSourcesFallbackModel(sources, Fallback)),

  /** For partial records. The class is determined by `identifier`, a serial number or model code. */
  fromDeviceInfoWithIdentifier(
    identifier: string,
    info: DeviceInfo,
    Fallback?: DeviceModelClass,
  ): BaseDeviceModel {
    const Model =
      ModelRegistry.getModelClass(identifier) ?? resolveDeviceInfoIdentifierFallbackModel(info, Fallback);
    if (!Model) {
      throw new Error(
        `No model class found for SN/Model: ${identifier}. Please register the model class or provide a FallbackModel.`,
      );
    }
    return Model.fromDeviceInfo(info);
  },

  getClass: (identifier: string): DeviceModelClass | undefined => ModelRegistry.getModelClass(identifier),

  fromAPIList: (list: readonly ApiData[], Fallback?: DeviceModelClass): DeviceInfo[] =>
    list.map((api) => DeviceModel.fromAPI(api, Fallback).toDeviceInfo()),
};
