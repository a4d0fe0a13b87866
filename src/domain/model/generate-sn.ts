import { lookup } from '../lookup';
import { ModelPnMap, ModelSnMap } from './serial-number-maps';

/** Upper-case hexadecimal digits. `random` gives numbers from 0 up to 1. */
export function generateRandomHex(length: number, random: () => number = Math.random): string {
  return Array.from({ length }, () => Math.floor(random() * 16).toString(16))
    .join('')
    .toUpperCase();
}

/** A serial number of the model: numbered when an index is given, else random. */
export function generateSnByModel(
  model: string,
  index?: number,
  random: () => number = Math.random,
): string | undefined {
  const prefix = lookup(ModelSnMap, model);
  if (!prefix) {
    console.warn(`未找到型号 ${model} 对应的 SN 前缀`);
    return undefined;
  }
  const middle = index == null ? generateRandomHex(8, random) : String(index).padStart(8, '0');
  const productNumber = lookup(ModelPnMap, model);
  return productNumber ? `${prefix}${middle}${productNumber}0` : `${prefix}${middle}`;
}

/** Serial numbers of the model with the indexes from `start` on. */
export function generateSnsByModel(model: string, count: number, start = 0): string[] {
  return Array.from({ length: count }, (_, offset) => generateSnByModel(model, start + offset)).filter(
    (sn) => sn !== undefined,
  );
}
