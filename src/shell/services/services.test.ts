import type { ServerConfig } from '@/core/server/server-config-store';
import { buildUserAgent } from './app-info';
import { buildRuntimeDiagnostics, logRuntimeDiagnosticsOnce } from './runtime-diagnostics';

const settings = {
  QEL_SERVER_PRESET_EUROPE: 'https://europe.qel.test',
  QEL_SERVER_PRESET_CHINA: 'https://china.qel.test',
  QEL_SERVER_PRESET_DEV: 'https://dev.qel.test',
  QEL_SERVER_PRESET_TEST: '',
};

const appInfo = {
  appName: 'Qel',
  appVersion: '1.2.0(5)',
  deviceModel: 'Fold 7',
  platformVersion: 'Android 16',
  systemVersion: '16',
};

function loadNodes(phoneLanguage?: string) {
  let nodes = {} as typeof import('./official-server-nodes');
  jest.isolateModules(() => {
    jest.doMock('@/platform/build-settings', () => ({ buildSettings: settings }));
    jest.doMock('@/platform/phone-language', () => ({ getPhoneLanguage: () => phoneLanguage }));
    nodes = require('./official-server-nodes');
  });
  return nodes;
}

test.each([
  ['ZH-Hant-TW', 'https://china.qel.test'],
  ['de-DE', 'https://europe.qel.test'],
  [undefined, 'https://europe.qel.test'],
])('with the phone language %s, the default server is %s', (language, url) => {
  expect(loadNodes(language).DEFAULT_SERVER_URL).toBe(url);
});

test('internal servers use http and are not offered to the user', () => {
  const { OFFICIAL_SERVER_NODES, getVisibleOfficialNodes } = loadNodes();
  expect(OFFICIAL_SERVER_NODES.map(({ id }) => id)).toEqual(['Europe', 'China', 'Development']);
  expect(OFFICIAL_SERVER_NODES[2]?.url).toBe('http://dev.qel.test');
  expect(getVisibleOfficialNodes().map(({ id }) => id)).toEqual(['Europe', 'China']);
});

test('describes the app and the phone, and names only the host of a private server', () => {
  expect(buildUserAgent(appInfo)).toBe('QEL/1.2.0(5) (Fold 7; Android 16)');
  const server: ServerConfig = {
    type: 'private',
    url: 'https://shop.test:8443/anna?key=1',
    officialNodeId: 'Europe',
  };
  expect(buildRuntimeDiagnostics(appInfo, server, '')).toMatchObject({
    deviceModel: 'Fold 7',
    serverNodeId: '-',
    serverUrl: 'https://shop.test:8443',
  });
});

test('the diagnostics are logged once, even when the first try fails', () => {
  const logger = { info: jest.fn(), warn: jest.fn() };
  const getConfig = jest.fn(() => {
    throw new Error('not initialized');
  });
  const sources = { appInfo, logger, serverConfigService: { getConfig, getServerUrl: () => '' } };
  logRuntimeDiagnosticsOnce(sources);
  logRuntimeDiagnosticsOnce(sources);
  expect(logger.warn.mock.calls).toEqual([['runtime diagnostics unavailable']]);
  expect(logger.info).not.toHaveBeenCalled();
});
