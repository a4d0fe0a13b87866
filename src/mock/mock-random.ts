import { generateRandomHex } from '@/domain/model/generate-sn';

/** A whole number between the two, both included. */
export const randomWhole = (least: number, most: number): number =>
  least + Math.floor(Math.random() * (most - least + 1));

/** Six pairs of lower-case hexadecimal digits, as radios write their addresses. */
export const randomPairs = (): string =>
  Array.from({ length: 6 }, () => generateRandomHex(2).toLowerCase()).join(':');
