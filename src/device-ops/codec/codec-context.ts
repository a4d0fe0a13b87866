import type { Direction, ResourceIdentity, ResourceObject, ResourceTable } from '../resources/resource-table';
import { ACKNOWLEDGED_LOOKUP_ORDER, DEFAULT_VERSION } from './byte-form';
import { IpsoCodecError } from './ipso-codec-error';
import { findObject } from './object-index';
import { setValueAt, valueAt } from './record-path';

export type LoadResource = (identity: ResourceIdentity) => ResourceTable;

const SERIAL_NUMBER = '[currentSN]';
const TSL_VERSION = '[currentTslVer]';
const UPDATED = ['[SNUpdated]', '[TslVerUpdated]'];
const REFERENCE = '$context.';

/** State of the codec: named values, the identity of the connected device and its resource tables. */
export class CodecContext {
  private readonly values: Record<string, unknown> = {};
  private common?: ResourceTable;
  private device?: ResourceTable;

  constructor(private readonly load: LoadResource) {}

  /** Returns the context for the next call, which keeps only the device's identity and tables. */
  next(): CodecContext {
    const next = new CodecContext(this.load);
    for (const key of [SERIAL_NUMBER, TSL_VERSION, ...UPDATED]) next.values[key] = this.values[key];
    next.common = this.common;
    next.device = this.device;
    return next;
  }

  use(common: ResourceTable, device: ResourceTable): void {
    this.common = common;
    this.device = device;
    for (const key of UPDATED) this.values[key] = false;
  }

  set(path: string, value: unknown): void {
    setValueAt(this.values, path.split('.'), value);
  }

  delete(key: string): void {
    delete this.values[key];
  }

  get(path: string): unknown {
    return valueAt(this.values, path.split('.'));
  }

  /** Returns the context value for an argument like "$context.key", and any other argument unchanged. */
  resolve(argument: unknown): unknown {
    const isReference = typeof argument === 'string' && argument.startsWith(REFERENCE);
    return isReference ? this.get(argument.slice(REFERENCE.length)) : argument;
  }

  /** `key` is a command code or an id. Searches the common table first: its objects determine the device's table. */
  find(direction: Direction, key: number | string): ResourceObject | undefined {
    return findObject(this.commonTable(), direction, key) ?? findObject(this.deviceTable(), direction, key);
  }

  findAcknowledged(code: number): ResourceObject | undefined {
    const [first, second] = ACKNOWLEDGED_LOOKUP_ORDER;
    return this.find(first, code) ?? this.find(second, code);
  }

  objects(): readonly ResourceObject[] {
    return [...this.commonTable().obj, ...this.deviceTable().obj];
  }

  /** Throws when the device has reported its identity but there is no table for it. */
  assertDeviceSupported(): void {
    if (this.isDeviceNew()) this.deviceTable();
  }

  private isDeviceNew(): boolean {
    return UPDATED.some((key) => this.values[key] === true);
  }

  private commonTable(): ResourceTable {
    this.common ??= this.loadTable({ model: 'common', tslVer: DEFAULT_VERSION });
    return this.common;
  }

  private deviceTable(): ResourceTable {
    if (!this.device || this.isDeviceNew()) {
      const serialNumber = this.values[SERIAL_NUMBER] as string | undefined;
      const tslVer = (this.values[TSL_VERSION] as string | undefined) ?? DEFAULT_VERSION;
      const device = { model: serialNumber?.slice(0, 4), pn: serialNumber?.slice(12, 15), tslVer };
      this.use(this.commonTable(), this.loadTable(device));
    }
    return this.device as ResourceTable;
  }

  private loadTable(identity: ResourceIdentity): ResourceTable {
    try {
      return this.load({ ...identity, schemaVer: DEFAULT_VERSION });
    } catch (error) {
      throw IpsoCodecError.from('resource', error);
    }
  }
}
