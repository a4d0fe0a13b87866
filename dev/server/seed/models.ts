/**
 * The displays that the server supports. Its devices have these models in turn, so keep TD412A first: the first device
 * is the simulated display "Reception". `prefix` and `part` are the model's digits in a serial number, `screen` is
 * width and height in pixels.
 */
export const SCREEN_MODELS = [
  { model: 'TD412A', prefix: '3105', part: '000', link: 'wifi', screen: [400, 300] },
  { model: 'TK436B', prefix: '3106', part: '002', link: 'lora', screen: [800, 480] },
  { model: 'TK436A', prefix: '3105', part: '002', link: 'wifi', screen: [800, 480] },
  { model: 'TK527B', prefix: '3114', part: '002', link: 'lora', screen: [960, 640] },
  { model: 'TD527A', prefix: '3116', part: '002', link: 'wifi', screen: [960, 640] },
  { model: 'TD412C', prefix: '3112', part: '000', link: 'cellular', screen: [400, 300] },
  { model: 'TK739A', prefix: '3239', part: '000', link: 'wifi', screen: [1304, 984] },
  { model: 'TK527C', prefix: '3120', part: '000', link: 'cellular', screen: [960, 640] },
  { model: 'TD412B', prefix: '3106', part: '000', link: 'lora', screen: [400, 300] },
] as const;

export type ScreenModel = (typeof SCREEN_MODELS)[number];

export const GATEWAY_MODEL = { model: 'PX70', prefix: '3125', part: '000' } as const;

const hex = (value: number) => value.toString(16).toUpperCase().padStart(8, '0');

/** Format: 4 digits for the model group, 8 for the individual device, 3 for the model in its group, then a 0. */
export const serialNumber = ({ prefix, part }: { prefix: string; part: string }, piece: number) =>
  `${prefix}${hex(piece)}${part}0`;
