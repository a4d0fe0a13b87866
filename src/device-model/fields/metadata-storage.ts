export type ModelClass = abstract new () => object;

/** Selects the value of a field when both the device and the server provide one. */
export type MergePolicy = 'preferTSL' | 'preferAPI' | 'newest' | 'lastWriteWins';

/** `whole` is the record being read, or the model being written. */
// biome-ignore lint/suspicious/noExplicitAny: the type depends on the path of the field
type Converter = (value: any, whole: any) => unknown;

export interface FieldConverters {
  fromTSL?: Converter;
  toTSL?: Converter;
  fromAPI?: Converter;
  toAPI?: Converter;
}

/** Dotted paths into the device's properties and into the server's record. */
export interface FieldSources {
  tsl?: string;
  api?: string;
}

export interface PropertyMetadata extends FieldConverters {
  propertyKey: string;
  sources?: FieldSources;
  tslPath?: string;
  type?: ModelClass;
  mergePolicy?: MergePolicy;
  default?: unknown;
  required?: boolean;
  propertyModel?: ModelClass;
}

export interface PropertyValidator {
  validate: (value: unknown, model: object) => boolean;
  message: string | ((value: unknown, model: object) => string);
}

export interface ModelMetadata {
  /** In the order in which the names were first added. */
  properties: Map<string, PropertyMetadata>;
  validators: Map<string, PropertyValidator[]>;
}

/** The own and inherited fields of a class. */
interface InheritedFields {
  properties: readonly PropertyMetadata[];
  /** Fields of the root class first. */
  names: readonly string[];
}

const createModelMetadata = (): ModelMetadata => ({ properties: new Map(), validators: new Map() });

/** Stores the field declarations of the model classes. */
export class MetadataStorage {
  private static instance?: MetadataStorage;

  static getInstance(): MetadataStorage {
    MetadataStorage.instance ??= new MetadataStorage();
    return MetadataStorage.instance;
  }

  readonly metadata = new Map<ModelClass, ModelMetadata>();
  // Cache, since every conversion reads the fields. Cleared when a class declares a field.
  private readonly inherited = new Map<ModelClass, InheritedFields>();

  getModelMetadata(modelClass: ModelClass): ModelMetadata {
    const metadata = this.metadata.get(modelClass) ?? createModelMetadata();
    this.metadata.set(modelClass, metadata);
    return metadata;
  }

  addPropertyMetadata(modelClass: ModelClass, property: PropertyMetadata): void {
    this.getModelMetadata(modelClass).properties.set(property.propertyKey, property);
    this.inherited.clear();
  }

  getPropertyMetadata(modelClass: ModelClass, field: string): PropertyMetadata | undefined {
    return this.getModelMetadata(modelClass).properties.get(field);
  }

  getAllPropertyMetadata(modelClass: ModelClass): PropertyMetadata[] {
    return [...this.getModelMetadata(modelClass).properties.values()];
  }

  /** Returns the class's own declarations, then the inherited ones that it doesn't override. */
  getAllPropertyMetadataWithInheritance(modelClass: ModelClass): readonly PropertyMetadata[] {
    return this.getInheritedFields(modelClass).properties;
  }

  /** Returns the fields in the property order of an instance: fields of the root class first. */
  getFieldNames(modelClass: ModelClass): readonly string[] {
    return this.getInheritedFields(modelClass).names;
  }

  /** The declaration of a field overrides inherited ones, but its validators are added to the inherited ones. */
  getModelMetadataWithInheritance(modelClass: ModelClass): ModelMetadata {
    const merged = createModelMetadata();
    for (const own of this.walkUp(modelClass)) {
      for (const [field, property] of own.properties) {
        if (!merged.properties.has(field)) merged.properties.set(field, property);
      }
      for (const [field, validators] of own.validators) {
        merged.validators.set(field, [...(merged.validators.get(field) ?? []), ...validators]);
      }
    }
    return merged;
  }

  private getInheritedFields(modelClass: ModelClass): InheritedFields {
    const known = this.inherited.get(modelClass);
    if (known) return known;
    const properties = [...this.getModelMetadataWithInheritance(modelClass).properties.values()];
    const rootFirst = this.walkUp(modelClass).reverse();
    const names = [...new Set(rootFirst.flatMap((own) => [...own.properties.keys()]))];
    this.inherited.set(modelClass, { properties, names });
    return { properties, names };
  }

  /** Returns the metadata of a class and its base classes, starting with the class itself. */
  private walkUp(modelClass: ModelClass): ModelMetadata[] {
    const records: ModelMetadata[] = [];
    // The prototype chain of a class ends at `Function.prototype`, which has no `prototype`.
    for (let current = modelClass; current.prototype; current = Object.getPrototypeOf(current)) {
      const own = this.metadata.get(current);
      if (own) records.push(own);
    }
    return records;
  }
}
