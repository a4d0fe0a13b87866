import { serverConfigService } from '@/core/server/server-config-service';
import type { ServerVerificationResult } from '@/core/server/server-verification';
import {
  type AskAboutHttp,
  addPrivateServer,
  removePrivateServer,
  updatePrivateServerUrl,
  verifyCurrentPrivateServer,
} from './private-servers';
import { ServerSelector } from './server-selector';

let mockLastId = 0;
jest.mock('expo-crypto', () => ({
  randomUUID: () => {
    mockLastId += 1;
    return `id-${mockLastId}`;
  },
}));
jest.mock('@/shell/services/official-server-nodes', () => ({
  OFFICIAL_SERVER_NODES: [{ id: 'Europe', type: 'production', url: 'https://europe' }],
}));

const onClearAuth = jest.fn();
serverConfigService.initialize({ officialNodes: [], defaultUrl: 'https://default', onClearAuth });

/** Checks that wait for their answer, by the address asked. */
let checks: Record<string, (result: ServerVerificationResult) => void>;

beforeEach(() => {
  serverConfigService.reset();
  checks = {};
  jest.spyOn(serverConfigService, 'verifyServerConnection').mockImplementation(
    (url) =>
      new Promise((resolve) => {
        checks[url] = resolve;
      }),
  );
});

const healthy = (resolvedUrl: string): ServerVerificationResult => ({
  kind: 'healthy',
  resolvedUrl,
  latencyMs: 12,
  testedAt: 1,
});
const answer = (url: string, resolvedUrl = url) => checks[url]?.(healthy(resolvedUrl));
const save = (url: string) => serverConfigService.addPrivateServer('mine', url)?.id ?? '';
const getSaved = () => serverConfigService.getStore().getState().savedPrivateServers;

it('switches only to the server that was selected last, however late the others answer', async () => {
  const { selectOfficialServer, selectPrivateServer } = new ServerSelector();
  const [slow, fast] = [save('http://slow'), save('http://fast')];
  const selections = [selectOfficialServer('Europe'), selectPrivateServer(slow), selectPrivateServer(fast)];
  answer('http://fast');
  expect(await selections[2]).toMatchObject({ success: true });
  answer('http://slow');
  answer('https://europe');
  expect(await selections[1]).toMatchObject({ success: false, verification: { kind: 'healthy' } });
  expect(await selections[0]).toBe(false);
  expect(serverConfigService.getConfig()).toMatchObject({ type: 'private', url: 'http://fast' });
  expect(getSaved().map(({ lastUsedAt }) => lastUsedAt)).toEqual([undefined, expect.any(Number)]);
  expect(Object.keys(serverConfigService.getLatencyCache()).sort()).toEqual([slow, fast].sort());
});

it('leaves alone a server that is deleted or moved while it is checked', async () => {
  const { selectPrivateServer } = new ServerSelector();
  const [deleted, moved] = [save('http://deleted'), save('http://moved')];

  const deletion = selectPrivateServer(deleted);
  removePrivateServer(deleted);
  answer('http://deleted');
  expect(await deletion).toMatchObject({ success: false });

  const move = updatePrivateServerUrl(moved, 'http://late');
  serverConfigService.updatePrivateServerUrl(moved, 'http://new');
  answer('http://late');
  expect(await move).toMatchObject({ success: false });

  const changeOfMind = new AbortController();
  const edit = updatePrivateServerUrl(moved, 'http://regretted', changeOfMind.signal);
  changeOfMind.abort();
  answer('http://regretted');
  expect(await edit).toMatchObject({ success: false });
  expect(getSaved()).toMatchObject([{ url: 'http://new' }]);
  expect(serverConfigService.getConfig()).toMatchObject({ type: 'official', url: 'https://default' });
  expect(serverConfigService.getLatencyCache()).toEqual({});
});

it('saves a new server under the address that answered, unless nobody wants it any more', async () => {
  const addition = addPrivateServer('https://shop:8443');
  answer('https://shop:8443', 'http://shop:8443');
  expect((await addition).server).toMatchObject({ name: 'shop', url: 'http://shop:8443' });

  const changeOfMind = new AbortController();
  const regretted = addPrivateServer('https://shop', undefined, changeOfMind.signal);
  changeOfMind.abort();
  answer('https://shop');
  expect(await regretted).toMatchObject({ success: false });
  expect(getSaved()).toHaveLength(1);
});

it('keeps the https of an address that is saved again unchanged', async () => {
  const id = save('https://office');
  const edit = updatePrivateServerUrl(id, 'https://office/');
  answer('https://office/', 'http://office');
  expect(await edit).toMatchObject({ success: true });
  expect(getSaved()).toMatchObject([{ url: 'https://office' }]);
});

type Check = (id: string, ask?: AskAboutHttp) => Promise<unknown>;

describe.each<[string, Check]>([
  ['selected', (id, ask) => new ServerSelector().selectPrivateServer(id, ask)],
  ['in use', (_, ask) => verifyCurrentPrivateServer(ask)],
])('a server saved with https that answers over http alone, %s', (_, check) => {
  let id: string;
  beforeEach(async () => {
    id = save('https://office');
    await serverConfigService.switchServer({ type: 'private', url: 'https://office', privateNodeId: id });
    onClearAuth.mockClear();
  });

  it.each([
    ['nobody is asked', undefined, 'https://office'],
    ['the user says no', async () => false, 'https://office'],
    ['the user says yes', async () => true, 'http://office'],
  ])('when %s', async (_case, ask, url) => {
    const checked = check(id, ask);
    answer('https://office', 'http://office');
    await checked;
    expect(serverConfigService.getConfig()).toMatchObject({ url, privateNodeId: id });
    expect(getSaved()).toMatchObject([{ url }]);
    expect(onClearAuth).toHaveBeenCalledTimes(url === 'https://office' ? 0 : 1);
  });

  it('when the yes comes too late', async () => {
    const checked = check(id, async () => serverConfigService.updatePrivateServerUrl(id, 'https://moved'));
    answer('https://office', 'http://office');
    await checked;
    expect(serverConfigService.getConfig()).toMatchObject({ url: 'https://office' });
    expect(getSaved()).toMatchObject([{ url: 'https://moved' }]);
  });
});
