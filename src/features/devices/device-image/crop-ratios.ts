import type { Size } from '@/core/helpers/fit-into';

export type CropPresetId = 'device' | 'freeform' | 'square' | '16:9' | '4:3';
export type CropOrientation = 'landscape' | 'portrait';

export interface CropRatioOption {
  id: CropPresetId;
  labelKey: `device.image.crop.ratio${'Device' | 'Freeform' | 'Square' | '16_9' | '4_3'}`;
  /** Width / height. 0 for the freeform frame. */
  ratio: number;
  /** True when the user can switch between landscape and portrait. */
  toggleable?: boolean;
}

const OPTIONS: readonly CropRatioOption[] = [
  { id: 'freeform', labelKey: 'device.image.crop.ratioFreeform', ratio: 0 },
  { id: 'square', labelKey: 'device.image.crop.ratioSquare', ratio: 1 },
  { id: '16:9', labelKey: 'device.image.crop.ratio16_9', ratio: 16 / 9, toggleable: true },
  { id: '4:3', labelKey: 'device.image.crop.ratio4_3', ratio: 4 / 3, toggleable: true },
];

/** The first option is the ratio of the device's screen, if its resolution is known. */
export function buildRatioOptions(device?: Size): CropRatioOption[] {
  if (!device) return [...OPTIONS];
  const ratio = device.width / device.height;
  return [{ id: 'device', labelKey: 'device.image.crop.ratioDevice', ratio, toggleable: true }, ...OPTIONS];
}

export const isFreeformPreset = (id: CropPresetId): boolean => id === 'freeform';

export function getToggleableRatio({ ratio }: CropRatioOption, orientation: CropOrientation): number {
  const landscape = ratio >= 1 ? ratio : 1 / ratio;
  return orientation === 'landscape' ? landscape : 1 / landscape;
}
