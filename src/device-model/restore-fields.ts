import type { DeviceInfo } from '@/domain/device/device-info';
import { MetadataStorage, type ModelClass } from './fields/metadata-storage';
import { isEmpty } from './fields/nested-value';
import { PropertyModel } from './fields/property-model';

/** Whether something is the class of a record within a device model. */
export function isPropertyModelClass(candidate: unknown): candidate is typeof PropertyModel {
  return typeof candidate === 'function' && candidate.prototype instanceof PropertyModel;
}

function restoreRecord(field: string, Model: typeof PropertyModel, value: unknown): unknown {
  const restore = (record: unknown) => (record instanceof Model ? record : Model.fromPlain(record as object));
  if (typeof value !== 'object') return value;
  try {
    return Array.isArray(value) ? value.map(restore) : restore(value);
  } catch (error) {
    console.error(`Failed to convert property "${field}" to PropertyModel:`, error);
    return value;
  }
}

/**
 * Fills a new model from the app's record, which is in the model's own form already. Members that no field is
 * declared for are carried along, so that a device modelled as another family for a while loses nothing.
 */
export function restoreFields(model: object, info: DeviceInfo): void {
  const members = model as Record<string, unknown>;
  const properties = MetadataStorage.getInstance().getAllPropertyMetadataWithInheritance(
    model.constructor as ModelClass,
  );
  for (const { propertyKey, type } of properties) {
    const value = (info as Record<string, unknown>)[propertyKey];
    if (isEmpty(value)) continue;
    members[propertyKey] = isPropertyModelClass(type) ? restoreRecord(propertyKey, type, value) : value;
  }
  for (const [name, value] of Object.entries(info)) {
    // What the model has by now are its fields, and the answers of its class such as `status`.
    if (!isEmpty(value) && !(name in model)) members[name] = value;
  }
}
