import { type DeviceDisplayStatus, getDeviceDisplayStatus } from '@/domain/device/device-display-status';
import type { DeviceInfo } from '@/domain/device/device-info';
import type { DeviceResource, DeviceTelemetry } from '@/domain/device/device-resource';
import { type DeviceSignalLevel, getDeviceSignalLevel } from '@/domain/device/device-signal-level';
import { getDeviceCreatedAtText, getDeviceLastSyncAtText } from '@/domain/device/device-times';
import type { TslInfo } from '@/domain/device/tsl-info';
import { formatOptionalText } from '@/domain/format/format-optional-text';
import { baseDeviceFields } from './base-device-fields';
import { createDeclaredFields, declareFields } from './fields/property';
import { buildPlainRecord } from './fields/property-model';
import { type MultiSourceOptions, Transformer } from './fields/transformer';
import { type ValidationViolation, Validator } from './fields/validator';
import { isPropertyModelClass, restoreFields } from './restore-fields';

export type ApiData = Partial<DeviceResource>;

export interface DeviceSources {
  tsl?: TslInfo;
  api?: ApiData;
}

/** Declares the fields as properties for TypeScript only. `createDeclaredFields` creates them at runtime. */
const BaseFields: new () => Pick<DeviceInfo, keyof typeof baseDeviceFields> = class {};

/** Adds members to the instance type of a class, for TypeScript only. */
// biome-ignore lint/suspicious/noExplicitAny: TypeScript requires `any[]` as the parameters of a mixin constructor
export type ClassWith<Class, Members> = Class & (new (...args: any[]) => Members);

/**
 * Converts a device between its own properties (`TslInfo`), the server's record and the app's record (`DeviceInfo`).
 * Subclasses add the fields and methods of a device family. `DeviceModel` selects the class.
 */
export class BaseDeviceModel extends BaseFields {
  static readonly isPropertyModelClass = isPropertyModelClass;

  constructor() {
    super();
    createDeclaredFields(this);
  }

  static fromTSL<Model extends BaseDeviceModel>(this: new () => Model, tsl: TslInfo): Model {
    const model = new this();
    Transformer.loadFromTSL(model, tsl);
    return model;
  }

  static fromDeviceInfo<Model extends BaseDeviceModel>(this: new () => Model, info: DeviceInfo): Model {
    const model = new this();
    restoreFields(model, info);
    return model;
  }

  static fromAPI<Model extends BaseDeviceModel>(this: new () => Model, api: ApiData): Model {
    const model = new this();
    Transformer.loadFromAPI(model, api);
    return model;
  }

  static fromMultiSources<Model extends BaseDeviceModel>(
    this: new () => Model,
    sources: DeviceSources,
    options?: MultiSourceOptions,
  ): Model {
    const model = new this();
    Transformer.loadFromMultiSources(model, sources, options);
    return model;
  }

  static from<Model extends BaseDeviceModel>(
    this: new () => Model,
    data: object,
    source: 'tsl' | 'api' | 'deviceInfo' = 'deviceInfo',
  ): Model {
    const model = new this();
    if (source === 'deviceInfo') restoreFields(model, data);
    else Transformer.loadFrom(model, data, source);
    return model;
  }

  get status(): DeviceDisplayStatus {
    return this.getDisplayStatus();
  }

  toTSL(): TslInfo {
    return Transformer.convertToTSL(this);
  }

  toAPI(): ApiData {
    return Transformer.convertToAPI(this);
  }

  toDeviceInfo(): DeviceInfo {
    return buildPlainRecord(this);
  }

  toPlain(kind: 'tsl' | 'api' | 'deviceInfo' = 'deviceInfo'): Record<string, unknown> {
    return kind === 'deviceInfo' ? buildPlainRecord(this) : Transformer.convertTo(this, kind);
  }

  /** Returns a string, not an object: `JSON.stringify(model)` therefore encodes the record twice. */
  toJSON(): string {
    return JSON.stringify(this.toDeviceInfo());
  }

  validate(): ValidationViolation[] {
    return Validator.validate(this);
  }

  isValid(): boolean {
    return this.validate().length === 0;
  }

  clone(): this {
    return (this.constructor as typeof BaseDeviceModel).fromDeviceInfo(this.toDeviceInfo()) as this;
  }

  getBatteryText(): string {
    return typeof this.battery === 'number' ? `${this.battery}%` : '-';
  }

  getDescriptionText(): string {
    return formatOptionalText(this.description);
  }

  getDeviceSignalTelemetry(): DeviceTelemetry | undefined {
    return this.telemetry;
  }

  getDeviceSignalFallbackCommunicateType(): string | undefined {
    return this.communicateType;
  }

  getDeviceSignalLevel(): DeviceSignalLevel {
    return getDeviceSignalLevel({
      signal_level: this.signalLevel,
      communicate_type: this.getDeviceSignalFallbackCommunicateType(),
      online_status: this.onlineStatus,
      telemetry: this.getDeviceSignalTelemetry(),
    });
  }

  /** Only LoRa devices have a gateway. */
  getGatewayAssociationStatusForDisplay(): string | undefined {
    return undefined;
  }

  /** Property names are those of the server's record. */
  getStatusSnapshot() {
    return {
      status: this.resourceStatus,
      communicate_type: this.communicateType,
      activation_status: this.activationStatus,
      online_status: this.onlineStatus,
      running_status: this.runningStatus,
      alarm_status: this.alarmStatus,
      gateway_association_status: this.getGatewayAssociationStatusForDisplay(),
    };
  }

  getDisplayStatus(): DeviceDisplayStatus {
    return getDeviceDisplayStatus(this.getStatusSnapshot());
  }

  getCreatedAtText(): string {
    return getDeviceCreatedAtText(this.createdAt);
  }

  getLastSyncAtText(): string {
    return getDeviceLastSyncAtText(this.lastSyncAt);
  }
}

declareFields(BaseDeviceModel, baseDeviceFields);
