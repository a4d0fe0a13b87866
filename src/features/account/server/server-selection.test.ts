import { serverConfigService } from '@/core/server/server-config-service';
import type { ServerVerificationResult } from '@/core/server/server-verification';
import {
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

it('keeps the address that answered: of a new server, a selected one and the one in use', async () => {
  const addition = addPrivateServer('https://shop:8443');
  answer('https://shop:8443', 'http://shop:8443');
  const { server } = await addition;
  expect(server).toMatchObject({ name: 'shop', url: 'http://shop:8443' });

  const id = save('https://office');
  const selection = new ServerSelector().selectPrivateServer(id);
  answer('https://office', 'http://office');
  expect(await selection).toMatchObject({ success: true });
  expect(getSaved()[1]).toMatchObject({ url: 'http://office', lastUsedAt: expect.any(Number) });

  await serverConfigService.switchServer({ type: 'private', url: 'https://office', privateNodeId: id });
  serverConfigService.updatePrivateServerUrl(id, 'https://office');
  onClearAuth.mockClear();
  const check = verifyCurrentPrivateServer();
  answer('https://office', 'http://office');
  await check;
  expect(serverConfigService.getConfig()).toMatchObject({ url: 'http://office', privateNodeId: id });
  expect(getSaved()[1]).toMatchObject({ url: 'http://office' });
  expect(onClearAuth).toHaveBeenCalledTimes(1);
});
