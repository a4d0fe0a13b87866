export type ModelClass = abstract new () => object;

/** Which value a field takes when the device and the server both offer one. */
export type MergePolicy = 'preferTSL' | 'preferAPI' | 'newest' | 'lastWriteWins';

/** `whole` is the record being read, or the model being written. */
// biome-ignore lint/suspicious/noExplicitAny: each declaration knows the type at its own path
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

/** What holds for the instances of a class, its bases considered. */
interface InheritedFields {
  properties: readonly PropertyMetadata[];
  /** Those of the root class first. */
  names: readonly string[];
}

const createModelMetadata = (): ModelMetadata => ({ properties: new Map(), validators: new Map() });

/** What the model classes declared about their fields. */
export class MetadataStorage {
  private static instance?: MetadataStorage;

  static getInstance(): MetadataStorage {
    MetadataStorage.instance ??= new MetadataStorage();
    return MetadataStorage.instance;
  }

  readonly metadata = new Map<ModelClass, ModelMetadata>();
  // Every conversion asks for these, and they stand once the classes are loaded.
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

  /** The class's own declarations, then those of its bases that it didn't declare anew. */
  getAllPropertyMetadataWithInheritance(modelClass: ModelClass): readonly PropertyMetadata[] {
    return this.getInheritedFields(modelClass).properties;
  }

  /** The fields of an instance in the order of its members: those of the root class first. */
  getFieldNames(modelClass: ModelClass): readonly string[] {
    return this.getInheritedFields(modelClass).names;
  }

  /** A field's nearest declaration counts, but the validators of every class on the way up do. */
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

  /** The records of a class and its bases, the most derived first. */
  private walkUp(modelClass: ModelClass): ModelMetadata[] {
    const records: ModelMetadata[] = [];
    // The chain of classes ends at the prototype of all functions, which is no class.
    for (let current = modelClass; current.prototype; current = Object.getPrototypeOf(current)) {
      const own = this.metadata.get(current);
      if (own) records.push(own);
    }
    return records;
  }
}
