import { formatFileSize } from './format-file-size';
import { formatOptionalText } from './format-optional-text';
import { formatVersionLabel } from './format-version-label';
import { getRelativeTime } from './relative-time';
import { formatUnixSeconds, normalizeUnixSecondsTimestamp } from './unix-seconds';

it.each([
  [0, '0 B'],
  [1023, '1023 B'],
  [1024, '1 KB'],
  [1536, '1.5 KB'],
  // The unit is chosen before rounding.
  [1024 * 1024 - 1, '1024 KB'],
  [5242880, '5 MB'],
  [1024 ** 5, '1024 TB'],
])('formats %d bytes as %s', (bytes, text) => {
  expect(formatFileSize(bytes)).toBe(text);
});

const HOUR = 3600;
const DAY = 24 * HOUR;

it.each([
  [-5, 'justNow'],
  [0, 'justNow'],
  [59, 'secondsAgo 59'],
  [60, 'minutesAgo 1'],
  [HOUR - 1, 'minutesAgo 59'],
  [DAY - 1, 'hoursAgo 23'],
  [29 * DAY, 'daysAgo 29'],
  [30 * DAY, 'monthsAgo 1'],
  [359 * DAY, 'monthsAgo 11'],
  [360 * DAY, 'yearsAgo 1'],
])('formats a time %d seconds ago as %s', (age, expected) => {
  const translate = (key: string, values?: { count?: number }) =>
    [key.replace('common.time.relative.', ''), values?.count].filter(Boolean).join(' ');
  const now = 1_700_000_000;
  expect(getRelativeTime(now - age, translate, now)).toBe(expected);
  expect(getRelativeTime(now - age, translate, { nowSeconds: now })).toBe(expected);
});

it('returns the fallback text when there is no time', () => {
  const translate = () => 'text';
  expect([0, -1, undefined, Number.NaN].map((time) => getRelativeTime(time, translate))).toEqual(
    Array(4).fill('-'),
  );
  expect(getRelativeTime(0, translate, { fallbackText: '' })).toBe('');
});

it('parses server timestamps and formats them in local time', () => {
  expect(
    ['1700000000', 12.5, '0', -3, '', ' ', 'soon', null, Infinity].map(normalizeUnixSecondsTimestamp),
  ).toEqual([1700000000, 12.5, ...Array(7).fill(undefined)]);
  const seconds = new Date(2024, 0, 5, 7, 8, 9).getTime() / 1000;
  expect(formatUnixSeconds(String(seconds), 'YYYY-MM-DD HH:mm:ss', '-')).toBe('2024-01-05 07:08:09');
  expect(formatUnixSeconds(0, 'YYYY', '-')).toBe('-');
});

it('formats versions and optional values', () => {
  expect(['1.2.3', 'v1.2', 'V2', '', undefined].map(formatVersionLabel)).toEqual([
    'V1.2.3',
    'v1.2',
    'V2',
    '--',
    '--',
  ]);
  expect([0, false, '', null].map((value) => formatOptionalText(value))).toEqual(['0', 'false', '-', '-']);
});
