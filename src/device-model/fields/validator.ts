import { MetadataStorage, type ModelClass } from './metadata-storage';
import { isEmpty } from './nested-value';

export interface ValidationViolation {
  property: string;
  value: unknown;
  constraints: string[];
}

/** Doesn't validate the fields of nested models. */
function validate(model: object): ValidationViolation[] {
  const { properties, validators } = MetadataStorage.getInstance().getModelMetadataWithInheritance(
    model.constructor as ModelClass,
  );
  return [...properties.values()].flatMap(({ propertyKey: property, required }) => {
    const value = (model as Record<string, unknown>)[property];
    const missing = required && isEmpty(value) ? [`${property} 是必需字段`] : [];
    const failed = (validators.get(property) ?? []).filter((validator) => !validator.validate(value, model));
    const texts = failed.map(({ message }) =>
      typeof message === 'function' ? message(value, model) : message,
    );
    const constraints = [...missing, ...texts];
    return constraints.length > 0 ? [{ property, value, constraints }] : [];
  });
}

export const Validator = { validate };
