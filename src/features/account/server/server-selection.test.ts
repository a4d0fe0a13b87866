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

/** Functions that resolve the pending checks, by URL. */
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

it('switches only to the last selected server, even if the checks of earlier ones end later', async () => {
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

it('changes nothing when the server is deleted or edited during its check, or the edit is aborted', async () => {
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

it('saves a new server with the URL that responded, and saves nothing after an abort', async () => {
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

it('keeps https when the same URL is saved again, even if the server only responds over http', async () => {
  const id = save('https://office');
  const edit = updatePrivateServerUrl(id, 'https://office/');
  answer('https://office/', 'http://office');
  expect(await edit).toMatchObject({ success: true });
  expect(getSaved()).toMatchObject([{ url: 'https://office' }]);
});

type Check = (id: string, ask?: AskAboutHttp) => Promise<unknown>;

describe.each<[string, Check]>([
  ['when selected', (id, ask) => new ServerSelector().selectPrivateServer(id, ask)],
  ['when checked while in use', (_, ask) => verifyCurrentPrivateServer(ask)],
])('a server saved with https that only responds over http, %s', (_, check) => {
  let id: string;
  beforeEach(async () => {
    id = save('https://office');
    await serverConfigService.switchServer({ type: 'private', url: 'https://office', privateNodeId: id });
    onClearAuth.mockClear();
  });

  it.each([
    ['keeps https when the user is not asked', undefined, 'https://office'],
    ['keeps https when the user declines http', async () => false, 'https://office'],
    ['switches to http when the user agrees', async () => true, 'http://office'],
  ])('%s', async (_case, ask, url) => {
    const checked = check(id, ask);
    answer('https://office', 'http://office');
    await checked;
    expect(serverConfigService.getConfig()).toMatchObject({ url, privateNodeId: id });
    expect(getSaved()).toMatchObject([{ url }]);
    expect(onClearAuth).toHaveBeenCalledTimes(url === 'https://office' ? 0 : 1);
  });

  it('keeps https when the saved URL is edited before the user agrees', async () => {
    const checked = check(id, async () => serverConfigService.updatePrivateServerUrl(id, 'https://moved'));
    answer('https://office', 'http://office');
    await checked;
    expect(serverConfigService.getConfig()).toMatchObject({ url: 'https://office' });
    expect(getSaved()).toMatchObject([{ url: 'https://moved' }]);
  });
});
