import { DEVICE_SN_HEX_PATTERN } from './device-limits';
import { isValidEmail } from './is-valid-email';
import { isValidIPv4Address } from './is-valid-ipv4-address';
import { normalizeOptionalString, normalizeOptionalStringParam } from './optional-string';
import { isUsernameLengthValid, USERNAME_PATTERN } from './username';

it('validates IPv4 addresses', () => {
  expect(['8.8.8.8', '255.255.255.0', '0.0.0.0'].every(isValidIPv4Address)).toBe(true);
  expect(
    ['', '8.8.8', '8.8.8.8.8', '256.1.1.1', '1.1.1.01', '1.1.1.1 ', 'a.b.c.d'].some(isValidIPv4Address),
  ).toBe(false);
});

it('validates email addresses', () => {
  expect(['a@b.co', 'first.last+tag@mail.example-host.com'].every(isValidEmail)).toBe(true);
  const bad = [
    '',
    undefined,
    'a',
    'a@b',
    '@b.co',
    'a@b..co',
    'a b@c.co',
    'a@b.co\n',
    'a@-b.co',
    `${'a'.repeat(250)}@b.co`,
  ];
  expect(bad.some(isValidEmail)).toBe(false);
});

it('validates user names', () => {
  expect(['ab', 'a'.repeat(20), 'a', 'a'.repeat(21)].map(isUsernameLengthValid)).toEqual([
    true,
    true,
    false,
    false,
  ]);
  expect(
    ['Anna_3', '张伟', 'José', 'Nguyễn', 'Jose\u0301', 'Ольга', 'さくら', 'a.b-c@d'].every((name) =>
      USERNAME_PATTERN.test(name),
    ),
  ).toBe(true);
  expect(['', '  ', 'a\nb', 'a😀', 'a<b>'].some((name) => USERNAME_PATTERN.test(name))).toBe(false);
});

it('returns undefined for blank strings and other values', () => {
  expect(['x', '', ' ', null, 3, ['x']].map(normalizeOptionalString)).toEqual([
    'x',
    ...Array(5).fill(undefined),
  ]);
  expect([['x', 'y'], [''], [], 'x', undefined].map(normalizeOptionalStringParam)).toEqual([
    'x',
    undefined,
    undefined,
    'x',
    undefined,
  ]);
});

it('accepts only uppercase hexadecimal digits in serial numbers', () => {
  expect(['', '31A5', '31a5'].map((text) => DEVICE_SN_HEX_PATTERN.test(text))).toEqual([true, true, false]);
});
