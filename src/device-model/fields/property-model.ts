import { isEmpty } from './nested-value';
import { createDeclaredFields } from './property';
import { Transformer } from './transformer';
import { type ValidationViolation, Validator } from './validator';

type PlainRecord = Record<string, unknown>;

/** Base class of nested records in a device model, such as the WiFi status. Declare their fields with `SubProperty`. */
export class PropertyModel {
  constructor() {
    createDeclaredFields(this);
  }

  static fromTSL<Model extends PropertyModel>(this: new () => Model, tsl: object): Model {
    const model = new this();
    Transformer.loadFromTSL(model, tsl);
    return model;
  }

  static fromPlain<Model extends PropertyModel>(this: new () => Model, plain: object): Model {
    return Object.assign(new this(), plain);
  }

  toTSL(): PlainRecord {
    return Transformer.convertToTSL(this);
  }

  toPlain(): PlainRecord {
    return buildPlainRecord(this);
  }

  validate(): ValidationViolation[] {
    return Validator.validate(this);
  }

  isValid(): boolean {
    return this.validate().length === 0;
  }

  clone(): this {
    return (this.constructor as typeof PropertyModel).fromPlain(this.toPlain()) as this;
  }

  equals(other: unknown): boolean {
    return (
      other instanceof this.constructor &&
      JSON.stringify((other as PropertyModel).toPlain()) === JSON.stringify(this.toPlain())
    );
  }
}

const toPlainValue = (value: unknown) => (value instanceof PropertyModel ? value.toPlain() : value);

/** Omits empty values. Nested models become plain objects; other objects aren't copied. */
export function buildPlainRecord(model: object): PlainRecord {
  const plain: PlainRecord = {};
  for (const name of Object.keys(model)) {
    const value = (model as PlainRecord)[name];
    if (isEmpty(value)) continue;
    plain[name] = Array.isArray(value) ? value.map(toPlainValue) : toPlainValue(value);
  }
  return plain;
}
