import { fireEvent } from '@testing-library/react-native';
import { router, Slot, Stack } from 'expo-router';
import { Tabs } from 'expo-router/js-tabs';
import { act, renderRouter, testRouter } from 'expo-router/testing-library';
import { useEffect, useState } from 'react';
import { backToTab } from '@/ui/widgets/back-to-tab';
import type { AuthSessionStatus } from '../session/auth-session';
import { AuthSessionContext, type AuthSessionValue } from '../session/use-auth-session';
import { NotFoundScreen } from './not-found-screen';
import { resolveAuthRoute } from './resolve-auth-route';
import { RootNavigator } from './root-navigator';
import { buildRouteChangeLogData, isSameRouteChangeLogData } from './route-change-log-data';

test.each([
  ['restoring', undefined, 'pending'],
  ['restoring', '(auth)', 'pending'],
  ['anonymous', 'diagnostics', 'render'],
  ['anonymous', '(auth)', 'render'],
  ['anonymous', '(tabs)', '/(auth)/login'],
  ['anonymous', undefined, '/(auth)/login'],
  ['signingOut', 'devices', '/(auth)/login'],
  ['authenticated', '(auth)', '/(tabs)'],
  ['authenticated', 'diagnostics', 'render'],
] as const)('session %s, first segment of the route %s: %s', (status, segment, expected) => {
  const gate = resolveAuthRoute(status, segment);
  expect(gate.type === 'redirect' ? gate.href : gate.type).toBe(expected);
});

test('only a different path or a different defined parameter counts as a route change', () => {
  const first = buildRouteChangeLogData('/devices/:id', { deviceId: '7', tab: undefined });
  expect(first).toEqual({ to: '/devices/:id', params: { deviceId: '7' } });
  expect(buildRouteChangeLogData('/', { tab: undefined })).toEqual({ to: '/' });
  expect(isSameRouteChangeLogData(undefined, first)).toBe(false);
  expect(isSameRouteChangeLogData(first, buildRouteChangeLogData('/devices/:id', { deviceId: '7' }))).toBe(
    true,
  );
  expect(isSameRouteChangeLogData(first, buildRouteChangeLogData('/devices/:id', { deviceId: '8' }))).toBe(
    false,
  );
});

let setStatus = (_status: AuthSessionStatus) => {};
const handleStatus = jest.fn();

function Layout() {
  const [status, set] = useState<AuthSessionStatus>('authenticated');
  setStatus = set;
  // Runs after the effects of `RootNavigator`.
  useEffect(() => handleStatus(status), [status]);
  return (
    <AuthSessionContext value={{ status } as AuthSessionValue}>
      <RootNavigator />
    </AuthSessionContext>
  );
}

test('`backToTab` closes the pages above the tabs, and does not add a second set of tabs', async () => {
  const page = () => null;
  const app = await renderRouter({
    _layout: { unstable_settings: { anchor: '(tabs)' }, default: () => <Stack /> },
    '(tabs)/_layout': () => (
      <Tabs>
        <Tabs.Screen name="index" />
        <Tabs.Screen name="templates" />
      </Tabs>
    ),
    '(tabs)/index': page,
    '(tabs)/templates': page,
    'devices/[deviceId]/index': page,
    'devices/[deviceId]/detail': page,
    '+not-found': NotFoundScreen,
  });
  const getStack = () => app.getRouterState()?.routes[0]?.state?.routes.map(({ name }) => name);
  await testRouter.push('/devices/7');
  await testRouter.push('/devices/7/detail');
  await act(() => backToTab('/templates'));
  expect([getStack(), app.getPathname()]).toEqual([['(tabs)'], '/templates']);

  await testRouter.push('/nowhere');
  await fireEvent.press(app.getByRole('link'));
  expect([getStack(), app.getPathname()]).toEqual([['(tabs)'], '/']);
});

function openApp() {
  const page = () => null;
  const group = () => <Slot />;
  return renderRouter({
    _layout: Layout,
    '(tabs)/_layout': group,
    '(tabs)/index': page,
    '(auth)/_layout': group,
    '(auth)/login': page,
    'devices/[deviceId]': page,
    '+not-found': page,
  });
}

test('after signing out and after signing in, there is no screen to go back to', async () => {
  const app = await openApp();
  const getStack = () => app.getRouterState()?.routes[0]?.state?.routes.map(({ name }) => name);
  await testRouter.push('/devices/7');
  expect(getStack()).toEqual(['(tabs)', 'devices/[deviceId]']);

  await act(() => setStatus('signingOut'));
  expect(getStack()).toEqual(['(auth)']);
  await act(() => setStatus('anonymous'));
  await act(() => router.push('/devices/7'));
  expect(getStack()).toEqual(['(auth)']);
  await act(() => setStatus('authenticated'));
  expect(getStack()).toEqual(['(tabs)']);
});

test('a page that opens at the moment of signing out gives way to the sign-in page', async () => {
  const app = await openApp();
  handleStatus.mockImplementationOnce(() => router.dismissTo('/devices/7'));
  await act(() => setStatus('anonymous'));
  expect(app.getPathname()).toBe('/login');
});
