import { persistStorage } from '../storage/persist-storage';
import { createServerConfigStore, SERVER_CONFIG_PERSIST_NAME } from './server-config-store';

let mockIds = 0;
jest.mock('expo-crypto', () => ({ randomUUID: () => `id-${++mockIds}` }));

beforeEach(() => persistStorage.removeItem(SERVER_CONFIG_PERSIST_NAME));

const create = () => createServerConfigStore('https://default.example').getState;
const save = (state: object, version: number) =>
  persistStorage.setItem(SERVER_CONFIG_PERSIST_NAME, JSON.stringify({ state, version }));

it('finds the choice as it was after a restart, but not the measured latencies', () => {
  const get = create();
  const server = get().addPrivateServer({ name: 'Mine', url: 'https://mine.example' });
  get().setConfig({
    type: 'private',
    url: 'https://mine.example',
    officialNodeId: undefined,
    privateNodeId: server?.id,
  });
  get().setLatencyCache('Europe', { ms: 20, testedAt: 1, status: 'ok' });

  expect(create()()).toMatchObject({
    type: 'private',
    url: 'https://mine.example',
    // What is unset isn't stored, so the default comes back.
    officialNodeId: 'Europe',
    privateNodeId: server?.id,
    savedPrivateServers: [{ name: 'Mine', url: 'https://mine.example' }],
    latencyCache: {},
  });
});

it.each([
  [
    { type: 'public', presetId: 'test' },
    { type: 'official', officialNodeId: 'Test', savedPrivateServers: [] },
  ],
  [{ type: 'official', presetId: 'china' }, { officialNodeId: 'china' }],
  [{ presetId: 'demo', officialNodeId: 'Europe' }, { officialNodeId: 'Europe' }],
])('brings an earlier record up to date: %j', (stored, expected) => {
  save(stored, 1);
  expect(create()()).toMatchObject({ url: 'https://default.example', ...expected });
});

it('takes each private server once, and five at most', () => {
  const get = create();
  const add = (url: string) => get().addPrivateServer({ name: url, url });
  const first = add('https://One.example/');
  expect(add('https://one.example')).toBeNull();
  for (const name of ['two', 'three', 'four', 'five']) expect(add(`https://${name}.example`)).not.toBeNull();
  expect(add('https://six.example')).toBeNull();

  const id = first?.id ?? '';
  expect(get().updatePrivateServer(id, { name: 'Home' })).toBe(true);
  expect(get().updatePrivateServer(id, { url: 'https://one.example' })).toBe(true);
  expect(get().updatePrivateServer(id, { url: 'https://TWO.example/' })).toBe(false);
  expect(get().updatePrivateServer('unknown', { name: 'x' })).toBe(false);
  expect(get().savedPrivateServers[0]).toMatchObject({ name: 'Home', url: 'https://one.example' });
});

it('forgets the current private server with its entry, and keeps its address', () => {
  const get = create();
  const server = get().addPrivateServer({ name: 'Mine', url: 'https://mine.example' });
  get().setConfig({ type: 'private', url: 'https://mine.example', privateNodeId: server?.id });
  expect(get().removePrivateServer(server?.id ?? '')).toBe(true);
  expect(get().removePrivateServer(server?.id ?? '')).toBe(false);
  expect(get()).toMatchObject({ type: 'private', url: 'https://mine.example', privateNodeId: undefined });
});
