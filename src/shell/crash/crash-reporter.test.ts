import type { ErrorEvent } from '@sentry/react-native';
import { BleError } from '@/ble/ble-error';
import { FileService } from '@/core/files/file-service';
import { serverConfigService } from '@/core/server/server-config-service';
import { KeyValueStorage } from '@/core/storage/key-value-storage';
import { type EventHint, sentry } from '@/platform/sentry';
import { SentryCrashReporter } from './crash-reporter';

type SendHook = (event: ErrorEvent, hint?: EventHint) => ErrorEvent | null;

const MINUTE = 60_000;
const now = Date.now();
const meta = { dsn: 'https://key@crash.test/1', release: '1.2.0+5', gitCommit: 'abc' };

beforeAll(() => {
  const defaultUrl = 'https://qel.test:8443/base?site=7';
  serverConfigService.initializeBasic({ officialNodes: [], defaultUrl });
});

function createReporter(dsn = meta.dsn) {
  const client = { ...sentry, init: jest.fn(), setTag: jest.fn(), setUser: jest.fn() };
  const storage = new KeyValueStorage({ id: 'crash-reporter' });
  storage.clearAll();
  const reporter = new SentryCrashReporter({ client, meta: { ...meta, dsn }, storage });
  reporter.init();
  reporter.init();
  const beforeSend: SendHook = client.init.mock.lastCall?.[0].beforeSend;
  const send = (event: Partial<ErrorEvent>, thrown?: unknown) =>
    beforeSend({ type: undefined, ...event }, { originalException: thrown });
  return { client, reporter, send };
}

test('initializes Sentry once, and only with a DSN', () => {
  expect(createReporter('').client.init).not.toHaveBeenCalled();
  const { client } = createReporter();
  expect(client.init).toHaveBeenCalledTimes(1);
  expect(client.init.mock.lastCall?.[0]).toMatchObject({ tracesSampleRate: 0, profilesSampleRate: 0 });
  expect(Object.fromEntries(client.setTag.mock.calls)).toEqual({
    git_commit: 'abc',
    release: '1.2.0+5',
    server_node_type: 'official',
    server_node_id: 'Europe',
    server_url: 'https://qel.test:8443',
  });
});

test('redacts events, and tags them with the current route and server', () => {
  const { reporter, send } = createReporter();
  reporter.setRouteContext('/devices/123456/detail?peripheralId=AA');
  const event = {
    event_id: 'e1',
    message: 'anna@qel.test',
    extra: { password: 'x' },
    tags: { release: 'r' },
  };
  expect(send(event)).toMatchObject({
    message: 'a***@qel.test',
    extra: { password: '[REDACTED]' },
    tags: { release: 'r', route: '/devices/:id/detail', server_url: 'https://qel.test:8443' },
  });
  expect(event.tags).toEqual({ release: 'r' });
});

test('redacts breadcrumbs when they are added, because native crashes send them without a hook', () => {
  const { beforeBreadcrumb } = createReporter().client.init.mock.lastCall?.[0] ?? {};
  expect(beforeBreadcrumb?.({ message: 'anna@qel.test', data: { password: 'x' } })).toEqual({
    message: 'a***@qel.test',
    data: { password: '[REDACTED]' },
  });
});

const abort = Object.assign(new Error('stop'), { name: 'AbortError' });
const exception = (...types: string[]) => ({ exception: { values: types.map((type) => ({ type })) } });

test.each([
  ['drops an error because Bluetooth is off', {}, BleError.create('BLE_NOT_ENABLED'), false],
  ['drops the error of an aborted operation', {}, abort, false],
  ['drops the error of an aborted retry', {}, new Error('RETRY_ABORTED'), false],
  [
    'sends any other error, whatever the type in its event',
    exception('AbortError'),
    new Error('fault'),
    true,
  ],
  [
    'drops an event with the type of an aborted operation, but without an error',
    exception('AbortError'),
    undefined,
    false,
  ],
  [
    'sends an event without an error that contains a second exception',
    exception('AbortError', 'TypeError'),
    undefined,
    true,
  ],
])('%s', (_name, event, thrown, isSent) => {
  const { reporter, send } = createReporter();
  expect(send({ event_id: 'e1', ...event }, thrown) !== null).toBe(isSent);
  expect(reporter.getCrashEventCandidates()).toHaveLength(isSent ? 1 : 0);
});

test('stores the last three events, and recommends a recent one of the same route, otherwise the latest', () => {
  const { reporter, send } = createReporter();
  const report = (event_id: string, minutesAgo: number, route: string) =>
    send({ event_id, timestamp: (now - minutesAgo * MINUTE) / 1000, tags: { route } });
  report('a', 50, '/old');
  report('b', 40, '/devices');
  report('c', 20, '/events');
  report('c', 20, '/events');
  report('d', 10, '/profile');
  expect(reporter.getCrashEventCandidates().map(({ eventId }) => eventId)).toEqual(['d', 'c', 'b']);
  const recommend = (route: string) => reporter.getRecommendedCrashEventCandidate(route)?.eventId;
  expect(['/events', '/devices', '/old'].map(recommend)).toEqual(['c', 'd', 'd']);
});

test('the log to share is a redacted copy, followed by the recent crash events', async () => {
  const { reporter, send } = createReporter();
  const path = `${FileService.getAvailableBaseDirectory()}logs_202737.log`;
  await FileService.writeFileAsUtf8(path, 'INFO | login {"password":"x"}\n\n');
  send({ event_id: 'e1', timestamp: new Date(2027, 2, 7, 9, 5).getTime() / 1000, level: 'fatal' });
  const copy = await reporter.resolveLogAttachmentPath(path);
  expect(copy).toBe(path.replace('.log', '-crash-context.log'));
  expect((await FileService.readFileAsUtf8(copy)).replace(/generatedAt=.*/, 'generatedAt=')).toBe(
    `INFO | login {"password":"[REDACTED]"}

===== Crash Events (Recent 3) =====
generatedAt=
1. time=2027-03-07 09:05:00 eventId=e1 level=fatal route=- gitCommit=abc
===== End Crash Events =====
`,
  );
  expect(await FileService.readFileAsUtf8(path)).toContain('"x"');
});

test('masks the user id', () => {
  const { client, reporter } = createReporter();
  reporter.setUserContext('user-1234567890');
  reporter.setUserContext(null);
  expect(client.setUser.mock.calls).toEqual([[{ id: '***567890' }], [null]]);
});
