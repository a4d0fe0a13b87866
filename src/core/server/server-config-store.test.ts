import { persistStorage } from '../storage/persist-storage';
import { createServerConfigStore, SERVER_CONFIG_PERSIST_NAME } from './server-config-store';

let mockIds = 0;
jest.mock('expo-crypto', () => ({ randomUUID: () => `id-${++mockIds}` }));

beforeEach(() => persistStorage.removeItem(SERVER_CONFIG_PERSIST_NAME));

const create = () => createServerConfigStore('https://default.example').getState;
const save = (state: object, version: number) =>
  persistStorage.setItem(SERVER_CONFIG_PERSIST_NAME, JSON.stringify({ state, version }));

it('restores the chosen server after a restart, but not the latencies', () => {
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
    // Undefined isn't stored, so the default is used after a restart.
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
])('migrates the record %j of version 1', (stored, expected) => {
  save(stored, 1);
  expect(create()()).toMatchObject({ url: 'https://default.example', ...expected });
});

it('rejects a private server with the URL of another one, and a sixth server', () => {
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

it('clears the id of the current private server when it is removed, but keeps its URL', () => {
  const get = create();
  const server = get().addPrivateServer({ name: 'Mine', url: 'https://mine.example' });
  get().setConfig({ type: 'private', url: 'https://mine.example', privateNodeId: server?.id });
  expect(get().removePrivateServer(server?.id ?? '')).toBe(true);
  expect(get().removePrivateServer(server?.id ?? '')).toBe(false);
  expect(get()).toMatchObject({ type: 'private', url: 'https://mine.example', privateNodeId: undefined });
});
