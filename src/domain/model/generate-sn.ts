import { lookup } from '../lookup';
import { ModelPnMap, ModelSnMap } from './serial-number-maps';

export function generateRandomHex(length: number, random: () => number = Math.random): string {
  return Array.from({ length }, () => Math.floor(random() * 16).toString(16))
    .join('')
    .toUpperCase();
}

/** Uses random digits in place of an undefined `index`. Returns undefined for a model without serial numbers. */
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

export function generateSnsByModel(model: string, count: number, start = 0): string[] {
  return Array.from({ length: count }, (_, offset) => generateSnByModel(model, start + offset)).filter(
    (sn) => sn !== undefined,
  );
}
