import type { ModelCode } from './models';
import { PRODUCTS } from './products';

type CodeMap = Readonly<Record<string, string>>;

/** Serial-number prefix to model group. */
export const SnModelMap: CodeMap = Object.fromEntries(PRODUCTS.map(({ prefix, group }) => [prefix, group]));

function buildPnModelMap(): Record<string, Record<string, ModelCode>> {
  const groups: Record<string, Record<string, ModelCode>> = {};
  for (const { group, productNumber, model } of PRODUCTS) {
    groups[group] ??= {};
    groups[group][productNumber] = model;
  }
  return groups;
}

/** Model group to product number to model. */
export const PnModelMap: Readonly<Record<string, Readonly<Record<string, ModelCode>>>> = buildPnModelMap();

/** For a model with two rows, the later one takes precedence. */
const mapModels = (column: 'prefix' | 'productNumber' | 'group'): CodeMap =>
  Object.fromEntries(PRODUCTS.map((product) => [product.model, product[column]]));

export function getModelPrefixSnMap(): CodeMap {
  return Object.fromEntries(Object.entries(SnModelMap).map(([prefix, code]) => [code, prefix]));
}

export const getModelSnMap = (): CodeMap => ({ ...getModelPrefixSnMap(), ...mapModels('prefix') });

export const getModelPnMap = (): CodeMap => mapModels('productNumber');

export const getModelPrefixMap = (): CodeMap => mapModels('group');

/** Model group to serial-number prefix. */
export const ModelPrefixSnMap = getModelPrefixSnMap();

/** Model or model group to serial-number prefix. */
export const ModelSnMap = getModelSnMap();

/** Model to product number. */
export const ModelPnMap = getModelPnMap();

/** Model to model group. */
export const ModelPrefixMap = getModelPrefixMap();

export function getSupportedModels(): string[] {
  return Object.keys(ModelSnMap);
}
