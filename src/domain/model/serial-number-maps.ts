import type { ModelCode } from './models';

/** Serial-number prefix to model group. A product sold alone is a group of one. */
export const SnModelMap: Readonly<Record<string, string>> = {
  '3105': 'TZAD',
  '3106': 'TZBE',
  '3112': 'TZC',
  '3113': 'TD52AD',
  '3114': 'TZ52BE',
  '3115': 'TD527C',
  '3116': 'TK52AD',
  '3118': 'TK52BE',
  '3120': 'TK527C',
  '3125': 'PX70',
  '3239': 'TK739A',
  '3254': 'TK385A',
};

/**
 * Model group to product number to model. The order counts: four models sit in two groups, and new
 * serial numbers take the prefix and the product number of the later one.
 */
export const PnModelMap: Readonly<Record<string, Readonly<Record<string, ModelCode>>>> = {
  TZAD: {
    '000': 'TD412A',
    '001': 'TD412D',
    '002': 'TK436A',
    '003': 'TK436D',
    '004': 'TF412A',
    '005': 'TF412D',
  },
  TZBE: {
    '000': 'TD412B',
    '001': 'TD412E',
    '002': 'TK436B',
    '003': 'TK436E',
    '004': 'TF412B',
    '005': 'TF412E',
  },
  TZC: { '000': 'TD412C', '001': 'TK436C' },
  TK385A: { '000': 'TK385A' },
  PX70: { '000': 'PX70' },
  TD52AD: { '000': 'TD527A', '001': 'TD527D' },
  TD527C: { '000': 'TD527C' },
  TK52AD: { '000': 'TK527A', '001': 'TK527D', '002': 'TD527A', '003': 'TD527D' },
  TK52BE: { '000': 'TK527B', '001': 'TK527E' },
  TZ52BE: { '000': 'TD527B', '001': 'TD527E', '002': 'TK527B', '003': 'TK527E' },
  TK527C: { '000': 'TK527C' },
  TK739A: { '000': 'TK739A' },
};

type CodeMap = Readonly<Record<string, string>>;

/** One entry per model of every group, in table order. */
const groupEntries = Object.entries(PnModelMap).flatMap(([group, models]) =>
  Object.entries(models).map(([productNumber, model]) => ({ group, productNumber, model })),
);

export function getModelPrefixSnMap(): CodeMap {
  return Object.fromEntries(Object.entries(SnModelMap).map(([prefix, code]) => [code, prefix]));
}

export function getModelSnMap(): CodeMap {
  const prefixes = getModelPrefixSnMap();
  const models = groupEntries.flatMap(({ group, model }) => {
    const prefix = prefixes[group];
    return prefix ? [[model, prefix] as const] : [];
  });
  return { ...prefixes, ...Object.fromEntries(models) };
}

export function getModelPnMap(): CodeMap {
  return Object.fromEntries(groupEntries.map(({ model, productNumber }) => [model, productNumber]));
}

export function getModelPrefixMap(): CodeMap {
  return Object.fromEntries(groupEntries.map(({ model, group }) => [model, group]));
}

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
