import { Logger } from '@/core/log/logger';
import { isRecord } from '@/domain/is-record';
import { applyMergePolicy, type SourceCandidate } from './merge-policy';
import {
  type FieldConverters,
  MetadataStorage,
  type ModelClass,
  type PropertyMetadata,
} from './metadata-storage';
import { getNestedValue, isEmpty, setNestedValue } from './nested-value';

/** `tsl`: the device's own properties. `api`: the server's record. */
type OutsideForm = 'tsl' | 'api';

type Members = Record<string, unknown>;

interface MultiSources {
  tsl?: object | null;
  api?: object | null;
}

/** When each source was read. Used by the merge policies `newest` and `lastWriteWins`. */
export interface MultiSourceOptions {
  tslTimestamp?: number;
  apiTimestamp?: number;
}

const FORMS = {
  tsl: {
    getPath: ({ sources, tslPath }: PropertyMetadata) => sources?.tsl ?? tslPath,
    from: 'fromTSL',
    to: 'toTSL',
    loadFailure: 'loadFromTSL Error: transforming property',
    convertFailure: 'convertToTSL Error: transforming property',
    offerFailure: 'loadFromMultiSources Error: transforming TSL property',
  },
  api: {
    getPath: ({ sources }: PropertyMetadata) => sources?.api,
    from: 'fromAPI',
    to: 'toAPI',
    loadFailure: 'loadFromAPI Error: transforming property',
    convertFailure: 'convertToAPI Error: transforming property',
    offerFailure: 'loadFromMultiSources Error: transforming API property',
  },
} as const;

const logger = Logger.extend('Transformer');

const getProperties = (model: object) =>
  MetadataStorage.getInstance().getAllPropertyMetadataWithInheritance(model.constructor as ModelClass);

const resolveDefault = ({ default: value }: PropertyMetadata): unknown =>
  typeof value === 'function' ? value() : value;

function runConverter(
  property: PropertyMetadata,
  name: keyof FieldConverters,
  value: unknown,
  whole: object,
  failureText: string,
): unknown {
  const convert = property[name];
  if (!convert || isEmpty(value)) return value;
  try {
    return convert(value, whole);
  } catch (error) {
    logger.debug(`${failureText} "${property.propertyKey}"`, error);
    throw error;
  }
}

function load(model: object, data: object, form: OutsideForm): void {
  const { getPath, from, loadFailure } = FORMS[form];
  for (const property of getProperties(model)) {
    const path = getPath(property);
    if (!path) continue;
    const { propertyKey, required } = property;
    const found = getNestedValue(data, path);
    const value = isEmpty(found) && property.default !== undefined ? resolveDefault(property) : found;
    if (isEmpty(value) && !required) continue;
    (model as Members)[propertyKey] = runConverter(property, from, value, data, loadFailure);
  }
}

function convert(
  model: object,
  form: OutsideForm,
  merge: (record: Members, path: string, value: unknown) => unknown,
): Members {
  const { getPath, to, convertFailure } = FORMS[form];
  const record: Members = {};
  for (const property of getProperties(model)) {
    const path = getPath(property);
    if (!path) continue;
    const { propertyKey, required } = property;
    const held = (model as Members)[propertyKey];
    if (isEmpty(held) && !required) continue;
    const value = runConverter(property, to, held, model, convertFailure);
    setNestedValue(record, path, merge(record, path, value));
  }
  return record;
}

/** Several fields can write to the same object of the server's record: existing properties aren't overwritten. */
function mergeAPIPathValue(target: object, path: string, value: unknown): unknown {
  const existing = getNestedValue(target, path);
  return isRecord(existing) && isRecord(value) ? { ...value, ...existing } : value;
}

/** Returns undefined when the value can't be converted, so that the other source is used. */
function getOffer(property: PropertyMetadata, data: object | null | undefined, form: OutsideForm): unknown {
  const { getPath, from, offerFailure } = FORMS[form];
  const path = getPath(property);
  if (!path || !data) return undefined;
  try {
    return runConverter(property, from, getNestedValue(data, path), data, offerFailure);
  } catch {
    // Already logged by `runConverter`.
    return undefined;
  }
}

function loadFromMultiSources(model: object, sources: MultiSources, options: MultiSourceOptions = {}): void {
  for (const property of getProperties(model)) {
    const offers: SourceCandidate[] = [
      { source: 'tsl', value: getOffer(property, sources.tsl, 'tsl'), timestamp: options.tslTimestamp },
      { source: 'api', value: getOffer(property, sources.api, 'api'), timestamp: options.apiTimestamp },
    ];
    const candidates = offers.filter(({ value }) => !isEmpty(value));
    const value =
      candidates.length > 0
        ? applyMergePolicy(candidates, property.mergePolicy ?? 'preferTSL')
        : resolveDefault(property);
    if (!isEmpty(value)) (model as Members)[property.propertyKey] = value;
  }
}

const loadFromTSL = (model: object, tsl: object) => load(model, tsl, 'tsl');
const loadFromAPI = (model: object, api: object) => load(model, api, 'api');
const convertToTSL = (model: object) => convert(model, 'tsl', (_record, _path, value) => value);
const convertToAPI = (model: object) => convert(model, 'api', mergeAPIPathValue);

/** Loads the declared fields of a model from device properties or server records, and converts them back. */
export const Transformer = {
  logger,
  getNestedValue,
  setNestedValue,
  isEmpty,
  loadFromTSL,
  loadFromAPI,
  loadFromMultiSources,
  convertToTSL,
  convertToAPI,
  applyMergePolicy,
  mergeAPIPathValue,
  loadFrom: (model: object, data: object, source: string) =>
    source === 'api' ? loadFromAPI(model, data) : loadFromTSL(model, data),
  convertTo: (model: object, target: string) =>
    target === 'api' ? convertToAPI(model) : convertToTSL(model),
};
