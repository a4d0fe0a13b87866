import { generateRandomHex } from '@/domain/model/generate-sn';

/** Returns an integer. Both limits are inclusive. */
export const randomInteger = (least: number, most: number): number =>
  least + Math.floor(Math.random() * (most - least + 1));

/** Returns a random MAC address in lowercase. */
export const randomMacAddress = (): string =>
  Array.from({ length: 6 }, () => generateRandomHex(2).toLowerCase()).join(':');
