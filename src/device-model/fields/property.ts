import { isObject } from '@/domain/is-object';
import {
  type FieldConverters,
  type FieldSources,
  type MergePolicy,
  MetadataStorage,
  type ModelClass,
  type PropertyValidator,
} from './metadata-storage';

type SubRecord = Partial<Record<'toTSL' | 'toAPI' | 'toPlain', () => unknown>>;

/** The class of a nested record. Its conversion methods are optional. */
type SubRecordClass = (new () => object) &
  Partial<Record<'fromTSL' | 'fromAPI' | 'fromPlain', (value: object) => object>>;

interface CommonOptions extends FieldConverters {
  /** A dotted path into the device's properties. */
  tsl?: string;
  propertyModel?: SubRecordClass;
  /** Used when the source has no value. A function is called for each load. */
  default?: unknown;
  required?: boolean;
}

export interface PropertyOptions extends CommonOptions {
  sources?: FieldSources;
  /** Only used when a model is loaded from both sources together. */
  mergePolicy?: MergePolicy;
}

export interface SubPropertyOptions extends CommonOptions {
  /** A dotted path into the server's record. */
  api?: string;
}

/** Registers metadata for one field. `target` is the class, or its prototype when used as a decorator. */
type FieldDeclaration = (target: object, field: PropertyKey) => void;

function createDeclaration(declare: (modelClass: ModelClass, field: string) => void): FieldDeclaration {
  return (target, field) => {
    if (typeof field !== 'string') throw new Error('Symbol properties are not supported');
    declare((typeof target === 'function' ? target : target.constructor) as ModelClass, field);
  };
}

function buildSubRecordConverters(Model: SubRecordClass): FieldConverters {
  const fromAPI = (value: object) => (Model.fromAPI ?? Model.fromPlain ?? Model.fromTSL)?.call(Model, value);
  const toAPI = (record: SubRecord) => (record.toAPI ?? record.toPlain ?? record.toTSL)?.call(record);
  return {
    fromTSL: (value) => (isObject(value) ? Model.fromTSL?.(value) : undefined),
    toTSL: (value) => (value instanceof Model ? (value as SubRecord).toTSL?.() : value),
    fromAPI: (value) => (isObject(value) ? fromAPI(value) : undefined),
    toAPI: (value) => (value instanceof Model ? toAPI(value) : value),
  };
}

/** Declares the paths of a field in the device's properties and the server's record, and its conversions. */
export function Property(options: PropertyOptions): FieldDeclaration {
  const { tsl, propertyModel } = options;
  const defaults = propertyModel ? buildSubRecordConverters(propertyModel) : {};
  return createDeclaration((modelClass, propertyKey) =>
    MetadataStorage.getInstance().addPropertyMetadata(modelClass, {
      propertyKey,
      sources: options.sources ?? (tsl ? { tsl } : undefined),
      tslPath: tsl,
      type: propertyModel,
      fromTSL: options.fromTSL ?? defaults.fromTSL,
      toTSL: options.toTSL ?? defaults.toTSL,
      fromAPI: options.fromAPI ?? defaults.fromAPI,
      toAPI: options.toAPI ?? defaults.toAPI,
      mergePolicy: options.mergePolicy,
      default: options.default,
      required: options.required,
      propertyModel,
    }),
  );
}

/** Declares a field of a nested record. Paths are relative to that record. */
export function SubProperty({ api, ...options }: SubPropertyOptions): FieldDeclaration {
  const { tsl } = options;
  return Property({ ...options, sources: tsl || api ? { tsl, api } : undefined });
}

export const TypedProperty =
  () =>
  (options: PropertyOptions = {}) =>
    Property(options);

export const TypedSubProperty =
  () =>
  (options: SubPropertyOptions = {}) =>
    SubProperty(options);

export function Validate(validators: readonly PropertyValidator[]): FieldDeclaration {
  return createDeclaration((modelClass, field) => {
    const attached = MetadataStorage.getInstance().getModelMetadata(modelClass).validators;
    attached.set(field, [...(attached.get(field) ?? []), ...validators]);
  });
}

type FieldTable<Model> = { [Field in keyof Model]?: FieldDeclaration | FieldDeclaration[] };

/** Call right after the class declaration. The fields keep the order of the table. */
export function declareFields<Model extends object>(
  modelClass: abstract new () => Model,
  fields: FieldTable<Model>,
): void {
  for (const field of Reflect.ownKeys(fields) as (keyof Model)[]) {
    for (const declare of [fields[field] ?? []].flat().reverse()) declare(modelClass, field);
  }
}

/**
 * Adds a property to a new model for each declared field, because the compiler removes class fields without a value.
 * Fields of base classes come first. Records created from the model have the same property order.
 */
export function createDeclaredFields(model: object): void {
  const unset = MetadataStorage.getInstance().getFieldNames(model.constructor as ModelClass);
  for (const field of unset) (model as Record<string, unknown>)[field] = undefined;
}
