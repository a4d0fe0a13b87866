/** Prefixes of model codes on branded (`sPrefix`) and on neutral, unbranded products (`nPrefix`). */
export const NEUTRAL_MODEL_SET = [
  { sPrefix: 'TD', nPrefix: 'WD' },
  { sPrefix: 'TK', nPrefix: 'WK' },
] as const;

const NEUTRAL_PRODUCT_CODES = ['0010', '1086'];

/** Returns the code unchanged if it has no neutral form. */
export function getNeutralDeviceModel(code: string): string {
  const pair = NEUTRAL_MODEL_SET.find(({ sPrefix }) => code.startsWith(sPrefix));
  return pair ? pair.nPrefix + code.slice(pair.sPrefix.length) : code;
}

export const getNeutralDeviceModelGroup = getNeutralDeviceModel;

export function getDeviceIsNeutral(code?: string | null): boolean {
  return NEUTRAL_PRODUCT_CODES.includes(code ?? '');
}
