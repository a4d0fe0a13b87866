import * as platform from '@/platform/key-value-store';
import { KeyValueStorage } from './key-value-storage';

test('returns values with their types, and as text after a restart', () => {
  const options = { id: 'restarted', encryptionKey: 'k' };
  const storage = new KeyValueStorage(options);
  const values = { number: 5, text: 'a', flag: false, record: { a: [1] }, nothing: null };
  for (const [key, value] of Object.entries(values)) storage.set(key, value);
  expect(Object.keys(values).map((key) => storage.get(key))).toEqual([5, 'a', false, { a: [1] }, 'null']);

  const restarted = new KeyValueStorage(options);
  expect(restarted.get('text')).toBe('a');
  expect(restarted.get('record')).toBe('{"a":[1]}');
  expect(restarted.getObject('record')).toEqual({ a: [1] });

  restarted.delete('record');
  expect(storage.getObject('record')).toBeNull();
  restarted.clearAll();
  expect([storage.getString('text'), storage.getNumber('number'), storage.getBoolean('flag')]).toEqual([
    null,
    null,
    null,
  ]);
});

test('stores without an id are separate', () => {
  const [first, second] = [new KeyValueStorage(), new KeyValueStorage()];
  first.set('key', 1);
  expect(second.getNumber('key')).toBeNull();
});

test('logs failures to the console and returns null', () => {
  const report = jest.spyOn(console, 'error').mockImplementation();
  const storage = new KeyValueStorage();
  const cyclic: { self?: unknown } = {};
  cyclic.self = cyclic;
  storage.set('cyclic', cyclic);
  storage.set('text', 'no JSON');
  expect(storage.getObject('text')).toBeNull();
  expect(storage.keyTypeMap.has('cyclic')).toBe(false);

  jest.spyOn(platform, 'openKeyValueStore').mockImplementationOnce(() => {
    throw new Error('damaged');
  });
  const unopened = new KeyValueStorage();
  unopened.set('key', 1);
  expect([unopened.get('key'), unopened.storage, unopened.getType(null)]).toEqual([null, undefined, 'null']);
  expect(report.mock.calls.map(([text]) => text)).toEqual([
    'Error setting [cyclic] to storage:',
    'get object error:',
    'storage init error',
  ]);
});
