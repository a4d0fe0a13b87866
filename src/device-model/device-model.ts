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
// Loaded for its registrations: without them every device would get a generic class.
import './per-model-classes';

/**
 * Makes the object for a device from any of its forms. The class is that of the device's model; `Fallback`, or a
 * class chosen by what the data shows, stands in for models without one.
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

  /** For partial records: the class is that of `identifier`, a serial number or model code. */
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
