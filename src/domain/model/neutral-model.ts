/** How the series prefixes of branded products read on neutral (unbranded) ones. */
export const NEUTRAL_MODEL_SET = [
  { sPrefix: 'TD', nPrefix: 'WD' },
  { sPrefix: 'TK', nPrefix: 'WK' },
] as const;

const NEUTRAL_PRODUCT_CODES = ['0010', '1086'];

/** The code as a neutral product carries it; codes without a neutral form come back unchanged. */
export function getNeutralDeviceModel(code: string): string {
  const pair = NEUTRAL_MODEL_SET.find(({ sPrefix }) => code.startsWith(sPrefix));
  return pair ? pair.nPrefix + code.slice(pair.sPrefix.length) : code;
}

/** Groups are renamed like models. */
export const getNeutralDeviceModelGroup = getNeutralDeviceModel;

export function getDeviceIsNeutral(code?: string | null): boolean {
  return NEUTRAL_PRODUCT_CODES.includes(code ?? '');
}
