import { AxiosError, type InternalAxiosRequestConfig } from 'axios';
import { type DataVerbosity, formatData } from './format-data';
import { createStringifyFunc } from './stringify-func';

const bytes = (length: number) => Array.from({ length }, (_, i) => i);
const hex = (from: number, to: number) => Buffer.from(bytes(to).slice(from)).toString('hex');

test.each<[DataVerbosity | undefined, number, string]>([
  ['none', 5, '[5 bytes]'],
  ['minimal', 16, `[16 bytes] ${hex(0, 16)}`],
  ['minimal', 17, `[17 bytes] ${hex(0, 8)}...`],
  [undefined, 32, `[32 bytes] ${hex(0, 32)}`],
  ['standard', 33, `[33 bytes] ${hex(0, 16)}......${hex(17, 33)}`],
  ['standard', 300, `[300 bytes] ${hex(0, 32)}......${hex(268, 300)}`],
  ['full', 1024, `[1024 bytes] ${hex(0, 1024)}`],
  ['full', 1025, `[1025 bytes] ${hex(0, 128)}......${hex(897, 1025)}`],
  ['odd' as DataVerbosity, 300, `[300 bytes] ${hex(0, 16)}......${hex(284, 300)}`],
])('a dump at verbosity %s of %i bytes', (verbosity, length, text) => {
  expect(formatData(bytes(length), verbosity)).toBe(text);
});

test('shows data up to a custom limit in full', () => {
  expect(formatData(bytes(50), 'standard', 100)).toBe(`[50 bytes] ${hex(0, 50)}`);
});

test('logs an error inside an object with its message and stack, but without the request data', () => {
  const error = new AxiosError('refused', 'E', { data: 'secret' } as InternalAxiosRequestConfig);
  const logged = createStringifyFunc(() => ({}))({ tries: [{ error }] });
  const shown = { name: 'AxiosError', message: 'refused', stack: expect.stringContaining('refused') };
  expect(JSON.parse(logged)).toEqual({ tries: [{ error: shown }] });
});

test('logs field errors without the rejected input', () => {
  const errors = [
    { field: 'password', value: 'paper-and-ink', message: 'too short' },
    { field_path: 'user.password', field_value: 'paper-and-ink' },
    'too short',
  ];
  const logged = createStringifyFunc(() => ({}))({ statusCode: 400, errors });
  expect(JSON.parse(logged).errors).toEqual([
    { field: 'password', message: 'too short' },
    { field_path: 'user.password' },
    'too short',
  ]);
});

test('converts every type of message to text', () => {
  const config: { dataVerbosity: DataVerbosity } = { dataVerbosity: 'standard' };
  const stringify = createStringifyFunc(() => config);
  const cyclic: { self?: unknown } = {};
  cyclic.self = cyclic;
  const texts = ['a', 5, () => 0, new Error('broken'), { a: [true] }, [], cyclic, null, [1, 2, 255]].map(
    stringify,
  );
  expect(texts).toEqual([
    'a ',
    '5 ',
    '[function] ',
    'broken ',
    '\n{"a":[true]}\n',
    '\n[]\n',
    'Undefined Message',
    '\nnull\n',
    '[3 bytes] 0102ff ',
  ]);

  config.dataVerbosity = 'none';
  expect(stringify([1, 2, 255])).toBe('[3 bytes] ');
});
