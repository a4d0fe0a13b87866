/** Resource tables describe how a device's objects are encoded. The codec interprets them. */

export type ValueType = 'struct' | 'array' | 'bin' | 'uint8' | 'uint16' | 'uint32' | 'int16';
export type ObjectType = 'property' | 'param' | 'service' | 'event';
export type Direction = 'uplink' | 'downlink';

export type StepArgument = string | number | boolean | null;

/** An instruction for the codec, which moves a value between the payload, the result and the context. */
export interface Step {
  readonly fn: 'read' | 'set' | 'alloc' | 'push' | 'del' | 'reflect';
  readonly args?: readonly StepArgument[];
}

export interface Attributes {
  readonly min?: number;
  readonly max?: number;
  readonly unit?: string;
  readonly format?: 'ascii' | 'hex' | 'short_version' | 'full_version';
  readonly coefficient?: number;
  readonly fractionDigits?: number;
}

export interface ResourceNode {
  readonly id: string;
  readonly valueType: ValueType;
  readonly processors: readonly Step[];
  readonly afterProcessors?: readonly Step[];
  readonly attributes?: Attributes;
  /** Selector of this entry in a record. */
  readonly cmd?: number;
  readonly subObjs?: readonly ResourceNode[];
  readonly detachedSubObjs?: readonly ResourceNode[];
  readonly detachedCmdDest?: { readonly subProperty: string };
  readonly endianness?: 'little-ending';
}

export interface ResourceObject extends ResourceNode {
  /** Command code: the byte before the object's data. */
  readonly cmd: number;
  readonly type: ObjectType;
  readonly direction: Direction;
}

export interface ResourceMeta {
  readonly name: string;
  readonly model: string;
  readonly pn?: string;
  readonly tslVer: string;
  readonly schemaVer: string;
}

export interface ResourceTable {
  readonly id: string;
  readonly meta: ResourceMeta;
  readonly obj: readonly ResourceObject[];
}

/** Search criteria for a table. For a device, they come from its serial number and TSL version. */
export type ResourceIdentity = Partial<ResourceMeta>;
