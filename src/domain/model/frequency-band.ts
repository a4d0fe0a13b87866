const LORA_FREQUENCY_BANDS = ['868M', '915M', '470M', '868M/915M', 'L0CEU', 'L0ACN'];

export function getIsIncludesFrequencyBand(text: string): boolean {
  return LORA_FREQUENCY_BANDS.some((band) => text.includes(band));
}
