import type { ResourceIdentity, ResourceTable } from './resource-table';
import { getResourceId, type ResourceEntry, ServiceResourceData } from './service-resource-data';

/** Devices without their own table use the table of this model. */
const DEFAULT_DEVICE = { name: 'TD412A', model: '3105', pn: '000' };

export class ServiceResourceLoader {
  constructor(private readonly entries: ReadonlyMap<string, ResourceEntry> = ServiceResourceData) {}

  load(identity: ResourceIdentity): ResourceTable {
    const id = getResourceId(identity);
    const entry = this.entries.get(id) ?? this.getDefaultDeviceResourceByIdentity(identity);
    if (!entry) throw new Error(`Resource ${id} not found`);
    return entry.load();
  }

  getResourceBy(identity: ResourceIdentity): ResourceTable {
    return this.load(identity);
  }

  getResourceByMeta(query: ResourceIdentity): ResourceTable | null {
    const entry = this.findResourceByMeta(query) ?? this.getDefaultDeviceResourceByMeta(query);
    return entry?.load() ?? null;
  }

  findResourceByMeta(query: ResourceIdentity): ResourceEntry | undefined {
    const keys = Object.keys(query) as (keyof ResourceIdentity)[];
    return [...this.entries.values()].find(({ meta }) => keys.every((key) => meta[key] === query[key]));
  }

  /** The common table has no fallback. */
  shouldFallbackToDefaultResource({ model, name }: ResourceIdentity): boolean {
    return model !== 'common' && name !== 'common';
  }

  getDefaultDeviceResourceByIdentity(identity: ResourceIdentity): ResourceEntry | undefined {
    if (!this.shouldFallbackToDefaultResource(identity)) return undefined;
    const { model, pn } = DEFAULT_DEVICE;
    return this.entries.get(getResourceId({ ...identity, model, pn }));
  }

  getDefaultDeviceResourceByMeta(query: ResourceIdentity): ResourceEntry | undefined {
    if (!this.shouldFallbackToDefaultResource(query)) return undefined;
    return this.findResourceByMeta({ ...query, ...DEFAULT_DEVICE });
  }
}

export const IPSOServiceResourceLoader = new ServiceResourceLoader();
