import type { TextKey } from '@/i18n/resources';

interface PpiRating {
  textKey: TextKey;
  colorClass: string;
}

const WAITING: PpiRating = {
  textKey: 'app.ppiCalculator.rating.waiting',
  colorClass: 'text-typography-secondary',
};

/** Sorted by `below`, the exclusive upper limit in pixels per inch. */
const RATINGS: readonly (PpiRating & { below: number })[] = [
  { below: 100, textKey: 'app.ppiCalculator.rating.low', colorClass: 'text-warning-600' },
  { below: 200, textKey: 'app.ppiCalculator.rating.normal', colorClass: 'text-info-600' },
  { below: 326, textKey: 'app.ppiCalculator.rating.clear', colorClass: 'text-primary-600' },
  { below: 450, textKey: 'app.ppiCalculator.rating.hd', colorClass: 'text-primary-700' },
];

const EXTREME: PpiRating = {
  textKey: 'app.ppiCalculator.rating.extreme',
  colorClass: 'text-success-600',
};

export function getPPIRating(ppi: number): PpiRating {
  if (ppi === 0) return WAITING;
  return RATINGS.find(({ below }) => ppi < below) ?? EXTREME;
}
