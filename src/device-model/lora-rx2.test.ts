import { FREQUENCY, SUPPORTED_FREQUENCY_OPTIONS } from './lora-frequency';
import { RX2_DATA_RATE_OPTIONS, RX2_FREQ_DEFEAULT, RX2_FREQUENCY_LIMIT } from './lora-rx2';

it.each([
  [FREQUENCY.EU868, 0, { value: 5, label: 'DR5 (SF7, 125 kHz)' }, 869525000, 863000000],
  [FREQUENCY.US915, 8, { value: 13, label: 'DR13(SF7, 500 kHz)' }, 923300000, 923300000],
  [FREQUENCY.AU915, 8, { value: 13, label: 'DR13(SF7,500KHz)' }, 923300000, 923300000],
  ['AS923-4', 2, { value: 5, label: 'DR5 (SF7, 125 kHz)' }, 917300000, 917000000],
  ['CN779', 0, { value: 5, label: 'DR5 (SF7, 125 kHz)' }, 786000000, undefined],
])('defines the second receive window of band %s', (band, rate, lastRate, frequency, min) => {
  expect(RX2_DATA_RATE_OPTIONS[band]?.default).toBe(rate);
  expect(RX2_DATA_RATE_OPTIONS[band]?.options.at(-1)).toEqual(lastRate);
  expect([RX2_FREQ_DEFEAULT[band], RX2_FREQUENCY_LIMIT[band]?.min]).toEqual([frequency, min]);
});

it('lists the frequency options of a band group', () => {
  expect(SUPPORTED_FREQUENCY_OPTIONS[3]).toEqual([
    { value: 0, label: 'EU868' },
    { value: 8, label: 'IN865' },
    { value: 9, label: 'RU864' },
  ]);
});
