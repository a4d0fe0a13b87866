const FREQUENCY_BANDS = ['868M', '915M', '470M', '868M/915M', 'L0CEU', 'L0ACN'];

/** Whether a product text names a LoRa frequency band. */
export function getIsIncludesFrequencyBand(text: string): boolean {
  return FREQUENCY_BANDS.some((band) => text.includes(band));
}
