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

/** The class of a field that holds a record of its own, and what it may offer for the conversions. */
type SubRecordClass = (new () => object) &
  Partial<Record<'fromTSL' | 'fromAPI' | 'fromPlain', (value: object) => object>>;

interface CommonOptions extends FieldConverters {
  /** A dotted path into the device's properties. */
  tsl?: string;
  propertyModel?: SubRecordClass;
  /** What a load takes when the source has nothing; a function is called each time. */
  default?: unknown;
  required?: boolean;
}

export interface PropertyOptions extends CommonOptions {
  sources?: FieldSources;
  /** Counts only when the field is loaded from both sources at once. */
  mergePolicy?: MergePolicy;
}

export interface SubPropertyOptions extends CommonOptions {
  /** A dotted path into the server's record. */
  api?: string;
}

/** Tells the metadata storage something about one field of a class. */
type FieldDeclaration = (modelClass: ModelClass, field: PropertyKey) => void;

function checkFieldName(field: PropertyKey): string {
  if (typeof field !== 'string') throw new Error('Symbol properties are not supported');
  return field;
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

/** Declares where a field lives in the device's properties and in the server's record, and how it converts. */
export function Property(options: PropertyOptions): FieldDeclaration {
  const { tsl, propertyModel } = options;
  const defaults = propertyModel ? buildSubRecordConverters(propertyModel) : {};
  return (modelClass, field) =>
    MetadataStorage.getInstance().addPropertyMetadata(modelClass, {
      propertyKey: checkFieldName(field),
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
    });
}

/** The same for a field of a sub-record, whose paths start at the sub-record. */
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
  return (modelClass, field) => {
    const name = checkFieldName(field);
    const attached = MetadataStorage.getInstance().getModelMetadata(modelClass).validators;
    attached.set(name, [...(attached.get(name) ?? []), ...validators]);
  };
}

type FieldTable<Model> = { [Field in keyof Model]?: FieldDeclaration | FieldDeclaration[] };

/** Applies declarations to the fields of a class, in the order of the table. Call it right after the class. */
export function declareFields<Model extends object>(
  modelClass: abstract new () => Model,
  fields: FieldTable<Model>,
): void {
  for (const field of Reflect.ownKeys(fields) as (keyof Model)[]) {
    for (const declare of [fields[field] ?? []].flat().reverse()) declare(modelClass, field);
  }
}

/**
 * Gives a new model a member for each declared field, those of the base classes first. The compiler drops class
 * fields without a value, and records made from a model list their members in this order.
 */
export function createDeclaredFields(model: object): void {
  const unset = MetadataStorage.getInstance().getFieldNames(model.constructor as ModelClass);
  for (const field of unset) (model as Record<string, unknown>)[field] = undefined;
}
