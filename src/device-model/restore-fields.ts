import type { DeviceInfo } from '@/domain/device/device-info';
import { MetadataStorage, type ModelClass } from './fields/metadata-storage';
import { isEmpty } from './fields/nested-value';
import { PropertyModel } from './fields/property-model';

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
 * Copies the app's record into a new model. Undeclared properties are copied too, so that no data is lost while a
 * device is handled as one of another family.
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
    // Skips names that the model already has: its declared fields, and getters and methods of its class.
    if (!isEmpty(value) && !(name in model)) members[name] = value;
  }
}
