/** `PX70` is the gateway. */
export const MODELS = {
  UNKNOWN: '-',
  PX70: 'PX70',
  TD412A: 'TD412A',
  TD412B: 'TD412B',
  TD412C: 'TD412C',
  TD412D: 'TD412D',
  TD412E: 'TD412E',
  TD412F: 'TD412F',
  TF412A: 'TF412A',
  TF412B: 'TF412B',
  TF412D: 'TF412D',
  TF412E: 'TF412E',
  TD527A: 'TD527A',
  TD527B: 'TD527B',
  TD527C: 'TD527C',
  TD527D: 'TD527D',
  TD527E: 'TD527E',
  TD527F: 'TD527F',
  TK436A: 'TK436A',
  TK436B: 'TK436B',
  TK436C: 'TK436C',
  TK436D: 'TK436D',
  TK385A: 'TK385A',
  TK436E: 'TK436E',
  TK436F: 'TK436F',
  TK527A: 'TK527A',
  TK527B: 'TK527B',
  TK527C: 'TK527C',
  TK527D: 'TK527D',
  TK527E: 'TK527E',
  TK527F: 'TK527F',
  TK648: 'TK648',
  TK739: 'TK739',
  TK739A: 'TK739A',
} as const;

export type ModelCode = (typeof MODELS)[keyof typeof MODELS];

export type DeviceNetworkType = 'wifi' | 'lora' | 'cellular' | 'unknown';

export const MODEL_SERIES = {
  TD412: 'TD412',
  TD527: 'TD527',
  TK436: 'TK436',
  TK527: 'TK527',
  TK648: 'TK648',
  TK739: 'TK739',
} as const;

export type ModelSeries = keyof typeof MODEL_SERIES;

export function getModelSeries(code: unknown): ModelSeries | '' {
  const series = typeof code === 'string' ? code.slice(0, 5) : '';
  return Object.values(MODEL_SERIES).find((candidate) => candidate === series) ?? '';
}
