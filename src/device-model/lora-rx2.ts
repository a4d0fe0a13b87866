import { FREQUENCY } from './lora-frequency';

interface DataRateOption {
  value: number;
  label: string;
}

const buildDataRates = (first: number, buildLabel: (rate: number, spreadingFactor: number) => string) =>
  [12, 11, 10, 9, 8, 7].map((spreadingFactor, index): DataRateOption => {
    const value = first + index;
    return { value, label: buildLabel(value, spreadingFactor) };
  });

const RATES_125 = buildDataRates(0, (rate, factor) => `DR${rate} (SF${factor}, 125 kHz)`);
const RATES_US915 = buildDataRates(8, (rate, factor) => `DR${rate}(SF${factor}, 500 kHz)`);
const RATES_AU915 = buildDataRates(8, (rate, factor) => `DR${rate}(SF${factor},500KHz)`);

/** `rate` and `frequency` are the defaults, `min` and `max` the frequency limits. Frequencies are in Hz. */
type Rx2Row = [
  band: number | string,
  rates: DataRateOption[],
  rate: number,
  frequency: number,
  min?: number,
  max?: number,
];

/** The second receive window (RX2) of each band. */
const RX2: readonly Rx2Row[] = [
  [FREQUENCY.AS923, RATES_125, 2, 923200000, 915000000, 928000000],
  [FREQUENCY.AS923_1, RATES_125, 2, 923200000, 915000000, 928000000],
  [FREQUENCY.AS923_2, RATES_125, 2, 921400000, 915000000, 928000000],
  [FREQUENCY.AS923_3, RATES_125, 2, 916600000, 915000000, 928000000],
  [FREQUENCY.AS923_4, RATES_125, 2, 917300000, 917000000, 920000000],
  [FREQUENCY.AU915, RATES_AU915, 8, 923300000, 923300000, 927500000],
  [FREQUENCY.US915, RATES_US915, 8, 923300000, 923300000, 927500000],
  [FREQUENCY.KR920, RATES_125, 0, 921900000, 920900000, 923300000],
  [FREQUENCY.EU868, RATES_125, 0, 869525000, 863000000, 870000000],
  [FREQUENCY.IN865, RATES_125, 2, 866550000, 865000000, 867000000],
  [FREQUENCY.RU864, RATES_125, 0, 869100000, 864000000, 870000000],
  [FREQUENCY.CN470, RATES_125, 0, 505300000, 500300000, 509700000],
  [FREQUENCY.EU433, RATES_125, 0, 434665000, 433175000, 434665000],
  ['CN779', RATES_125, 0, 786000000],
];

type ByBand<Value> = Readonly<Record<number | string, Value>>;

export const RX2_DATA_RATE_OPTIONS: ByBand<{ default: number; options: DataRateOption[] }> =
  Object.fromEntries(RX2.map(([band, options, rate]) => [band, { default: rate, options }]));

/** Hz. */
export const RX2_FREQ_DEFEAULT: ByBand<number> = Object.fromEntries(
  RX2.map(([band, , , frequency]) => [band, frequency]),
);

/** Hz. CN779 has no limits. */
export const RX2_FREQUENCY_LIMIT: ByBand<{ min: number; max: number }> = Object.fromEntries(
  RX2.flatMap(([band, , , , min, max]) => (min && max ? [[band, { min, max }]] : [])),
);
