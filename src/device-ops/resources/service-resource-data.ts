import { buildCommonObjects } from './common-objects';
import { buildLoraObjects } from './lora-objects';
import type { ResourceIdentity, ResourceMeta, ResourceObject, ResourceTable } from './resource-table';
import { buildWifiObjects } from './wifi-objects';

export interface ResourceEntry {
  meta: ResourceMeta;
  load: () => ResourceTable;
}

const VERSIONS = { tslVer: 'v1.0', schemaVer: 'v1.0' };

const joinId = (...parts: (string | undefined)[]) => parts.filter(Boolean).join('-');

export const getResourceId = ({ model, pn, tslVer, schemaVer }: ResourceIdentity) =>
  joinId(model, pn, tslVer, schemaVer);

const getTableId = ({ name, tslVer, schemaVer }: ResourceMeta) => joinId(name, tslVer, schemaVer);

function once<T>(build: () => T): () => T {
  let built: T | undefined;
  return () => {
    built ??= build();
    return built;
  };
}

/** A table under its own identity, built when it is first asked for and kept from then on. */
function createStoredEntry(meta: ResourceMeta, objects: () => readonly ResourceObject[]): ResourceEntry {
  return { meta, load: once(() => ({ id: getTableId(meta), meta, obj: objects() })) };
}

const createAliasedResourceData = (meta: ResourceMeta, stored: ResourceTable): ResourceTable => ({
  ...stored,
  id: getTableId(meta),
  meta,
});

/** Another model that speaks exactly what a stored table says. */
export function createAliasedResourceEntry(meta: ResourceMeta, loadStored: () => ResourceTable) {
  return { meta, load: () => createAliasedResourceData(meta, loadStored()) };
}

const wifiObjects = once(buildWifiObjects);

const storedWifi = (model: string, pn: string, name: string) =>
  createStoredEntry({ model, name, pn, ...VERSIONS }, wifiObjects);

const common = createStoredEntry({ model: 'common', name: 'common', ...VERSIONS }, buildCommonObjects);
const td412a = storedWifi('3105', '000', 'TD412A');
const td412d = storedWifi('3105', '001', 'TD412D');
const tk527a = storedWifi('3116', '000', 'TK527A');
const tk527d = storedWifi('3116', '001', 'TK527D');
const tk385a = storedWifi('3254', '000', 'TK385A');
const tk739a = storedWifi('3239', '000', 'TK739A');
const td412e = createStoredEntry({ model: '3106', name: 'TD412E', pn: '001', ...VERSIONS }, buildLoraObjects);

const createLoRaResourceEntry = (meta: ResourceMeta) => createAliasedResourceEntry(meta, td412e.load);

const alias = (model: string, pn: string, name: string, stored: ResourceEntry) =>
  createAliasedResourceEntry({ model, name, pn, ...VERSIONS }, stored.load);

const lora = (model: string, pn: string, name: string) =>
  createLoRaResourceEntry({ model, name, pn, ...VERSIONS });

const ENTRIES: readonly ResourceEntry[] = [
  common,
  td412a,
  td412d,
  alias('3105', '002', 'TK436A', tk527a),
  alias('3105', '003', 'TK436D', tk527d),
  alias('3105', '004', 'TF412A', td412a),
  alias('3105', '005', 'TF412D', td412d),
  lora('3106', '000', 'TD412B'),
  td412e,
  lora('3106', '002', 'TK436B'),
  lora('3106', '003', 'TK436E'),
  lora('3106', '004', 'TF412B'),
  lora('3106', '005', 'TF412E'),
  tk385a,
  alias('3113', '000', 'TD527A', tk527a),
  alias('3113', '001', 'TD527D', tk527d),
  lora('3114', '000', 'TD527B'),
  lora('3114', '001', 'TD527E'),
  lora('3114', '002', 'TK527B'),
  lora('3114', '003', 'TK527E'),
  tk527a,
  tk527d,
  alias('3116', '002', 'TD527A', tk527a),
  alias('3116', '003', 'TD527D', tk527d),
  lora('3118', '000', 'TK527B'),
  lora('3118', '001', 'TK527E'),
  tk739a,
];

/** Every resource table the application knows, by the id of its identity. The order decides among namesakes. */
export const ServiceResourceData: ReadonlyMap<string, ResourceEntry> = new Map(
  ENTRIES.map((entry) => [getResourceId(entry.meta), entry]),
);
