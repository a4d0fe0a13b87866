import { readdirSync } from 'node:fs';
import { join, resolve } from 'node:path';
import Constants from 'expo-constants';
import { act, fireEvent, renderRouter, screen } from 'expo-router/testing-library';
import { NativeModules } from 'react-native';

// All other tests use the browser variants in `@/platform`. This one uses the phone variants, so that wrong imports are
// found without a phone. Native modules are mocked as far as the app needs them to start.

jest.mock('react-native-nitro-modules', () => ({ NitroModules: {} }));
Object.assign(NativeModules, {
  BleManager: {},
  RNPermissions: {},
});

const mockSentry = { init: jest.fn(), setTag: jest.fn(), setUser: jest.fn(), addBreadcrumb: jest.fn() };
jest.mock('@sentry/react-native', () => mockSentry);
Object.assign(Constants.expoConfig?.extra ?? {}, { sentryDsn: 'https://key@crash.test/1' });

const platformFolder = join(__dirname, '../platform');
for (const file of readdirSync(platformFolder)) {
  const [, name, ending] = /(.*)\.web\.(tsx?)$/.exec(file) ?? [];
  if (!name) continue;
  jest.doMock(`@/platform/${name}`, () => jest.requireActual(join(platformFolder, `${name}.${ending}`)));
}

test('on a phone, the app starts with the sign-in screen, and the modules of all routes load', async () => {
  await renderRouter('./src/app', { initialUrl: '/' });
  await fireEvent(screen.getByTestId('splash-picture'), 'loadEnd');
  await act(() => jest.advanceTimersByTimeAsync(3000));
  expect(screen.getByRole('heading', { name: 'Login' })).toBeTruthy();

  // Crash reporting must start after the server configuration, which provides this tag.
  expect(mockSentry.init).toHaveBeenCalledTimes(1);
  expect(mockSentry.setTag).toHaveBeenCalledWith('server_url', 'http://localhost:4600');
  expect(mockSentry.addBreadcrumb.mock.lastCall?.[0]).toMatchObject({ data: { to: '/login' } });

  const routes = resolve('src/app');
  const files = readdirSync(routes, { recursive: true, encoding: 'utf8' });
  const screens = files.filter((file) => /^(?!.*\.web\.).*\.tsx$/.test(file));
  expect(screens.filter((file) => !require(join(routes, file)).default)).toEqual([]);
});
