import type { DeviceNetworkType, ModelCode } from './models';

export interface Product {
  /** The first four characters of the serial number. */
  prefix: string;
  /** Common code of all models with this prefix. */
  group: string;
  /** Characters 13 to 15 of the serial number, which identify the model within its group. */
  productNumber: string;
  model: ModelCode;
  link: DeviceNetworkType;
}

/**
 * All products with serial numbers. A new device model needs a row here and its name in `MODELS`; the first one of a
 * series with its network type also needs a class in `device-model/per-model-classes`. The stand-in server has its own
 * table, `SCREEN_MODELS`. The order matters: four models have two rows, and new serial numbers are generated from the
 * later one.
 */
export const PRODUCTS = [
  { prefix: '3105', group: 'TZAD', productNumber: '000', model: 'TD412A', link: 'wifi' },
  { prefix: '3105', group: 'TZAD', productNumber: '001', model: 'TD412D', link: 'wifi' },
  { prefix: '3105', group: 'TZAD', productNumber: '002', model: 'TK436A', link: 'wifi' },
  { prefix: '3105', group: 'TZAD', productNumber: '003', model: 'TK436D', link: 'wifi' },
  { prefix: '3105', group: 'TZAD', productNumber: '004', model: 'TF412A', link: 'wifi' },
  { prefix: '3105', group: 'TZAD', productNumber: '005', model: 'TF412D', link: 'wifi' },
  { prefix: '3106', group: 'TZBE', productNumber: '000', model: 'TD412B', link: 'lora' },
  { prefix: '3106', group: 'TZBE', productNumber: '001', model: 'TD412E', link: 'lora' },
  { prefix: '3106', group: 'TZBE', productNumber: '002', model: 'TK436B', link: 'lora' },
  { prefix: '3106', group: 'TZBE', productNumber: '003', model: 'TK436E', link: 'lora' },
  { prefix: '3106', group: 'TZBE', productNumber: '004', model: 'TF412B', link: 'lora' },
  { prefix: '3106', group: 'TZBE', productNumber: '005', model: 'TF412E', link: 'lora' },
  { prefix: '3112', group: 'TZC', productNumber: '000', model: 'TD412C', link: 'cellular' },
  { prefix: '3112', group: 'TZC', productNumber: '001', model: 'TK436C', link: 'cellular' },
  { prefix: '3254', group: 'TK385A', productNumber: '000', model: 'TK385A', link: 'wifi' },
  { prefix: '3125', group: 'PX70', productNumber: '000', model: 'PX70', link: 'unknown' },
  { prefix: '3113', group: 'TD52AD', productNumber: '000', model: 'TD527A', link: 'wifi' },
  { prefix: '3113', group: 'TD52AD', productNumber: '001', model: 'TD527D', link: 'wifi' },
  { prefix: '3115', group: 'TD527C', productNumber: '000', model: 'TD527C', link: 'cellular' },
  { prefix: '3116', group: 'TK52AD', productNumber: '000', model: 'TK527A', link: 'wifi' },
  { prefix: '3116', group: 'TK52AD', productNumber: '001', model: 'TK527D', link: 'wifi' },
  { prefix: '3116', group: 'TK52AD', productNumber: '002', model: 'TD527A', link: 'wifi' },
  { prefix: '3116', group: 'TK52AD', productNumber: '003', model: 'TD527D', link: 'wifi' },
  { prefix: '3118', group: 'TK52BE', productNumber: '000', model: 'TK527B', link: 'lora' },
  { prefix: '3118', group: 'TK52BE', productNumber: '001', model: 'TK527E', link: 'lora' },
  { prefix: '3114', group: 'TZ52BE', productNumber: '000', model: 'TD527B', link: 'lora' },
  { prefix: '3114', group: 'TZ52BE', productNumber: '001', model: 'TD527E', link: 'lora' },
  { prefix: '3114', group: 'TZ52BE', productNumber: '002', model: 'TK527B', link: 'lora' },
  { prefix: '3114', group: 'TZ52BE', productNumber: '003', model: 'TK527E', link: 'lora' },
  { prefix: '3120', group: 'TK527C', productNumber: '000', model: 'TK527C', link: 'cellular' },
  { prefix: '3239', group: 'TK739A', productNumber: '000', model: 'TK739A', link: 'wifi' },
] as const satisfies readonly Product[];

/** All other models. The compiler reports a model that is in neither table. */
export const MODELS_WITHOUT_SN: Readonly<
  Record<Exclude<ModelCode, (typeof PRODUCTS)[number]['model']>, DeviceNetworkType>
> = {
  '-': 'unknown',
  TD412F: 'cellular',
  TD527F: 'cellular',
  TK436F: 'cellular',
  TK527F: 'cellular',
  TK648: 'cellular',
  TK739: 'cellular',
};
