import { act, renderHook } from '@testing-library/react-native';
import { i18n } from '@/i18n/i18n';
import * as platform from '@/platform/key-value-store';
import { useAppStore } from './app-store';
import { useDevicesStore } from './devices-store';
import { usePPIStore } from './ppi-store';
import { type ManagedTask, useTaskStore } from './task-store';
import { useAppSettings } from './use-app-settings';
import { useDeviceInfo } from './use-device-info';
import { useDevices } from './use-devices';

/** Loads a store again with its persisted data, as after an app restart. */
function restart<T>(load: () => T): T {
  jest.resetModules();
  jest.doMock('@/platform/key-value-store', () => platform);
  return load();
}

const buildTask = (id: string): ManagedTask => ({
  id,
  taskName: 'read',
  status: 'idle',
  progress: 0,
  attempts: 0,
  createdAt: 0,
});

test('settings are restored synchronously after a restart', async () => {
  expect(useAppStore.getState()).toMatchObject({
    theme: 'system',
    language: 'en-US',
    languageInitialized: false,
  });
  const { result } = await renderHook(() => useAppSettings());
  await act(() => {
    result.current.switchLanguage('zh-CN');
    result.current.switchTheme('dark');
    result.current.switchHaptics(false);
    result.current.switchDeveloperMode(true);
    result.current.setRememberedEmail('a@b.com');
  });
  expect(result.current).toMatchObject({ language: 'zh-CN', theme: 'dark' });
  expect(i18n.language).toBe('zh-CN');

  const restarted: typeof useAppStore = restart(() => require('./app-store').useAppStore);
  expect(restarted.getState()).toMatchObject({
    theme: 'dark',
    language: 'zh-CN',
    languageInitialized: true,
    hapticsEnabled: false,
    developerMode: true,
    rememberedEmail: 'a@b.com',
  });
});

test('a store with damaged persisted data starts with its defaults', () => {
  platform.openKeyValueStore().set('app-settings', '{"state":');
  const restarted: typeof useAppStore = restart(() => require('./app-store').useAppStore);
  expect(restarted.getState().theme).toBe('system');
});

test('tasks and saved displays are listed newest first and restored after a restart', () => {
  const { addTask, updateTask, removeTask, getTask } = useTaskStore.getState();
  for (const id of ['1-a', '2-b', '3-c']) addTask(buildTask(id));
  updateTask('1-a', { status: 'failed' });
  updateTask('unknown', { status: 'failed' });
  removeTask('2-b');
  expect(getTask('1-a')?.status).toBe('failed');
  const tasks: typeof useTaskStore = restart(() => require('./task-store').useTaskStore);
  expect(tasks.getState().tasks).toEqual([buildTask('3-c'), { ...buildTask('1-a'), status: 'failed' }]);

  const item = { name: 'Desk', ppi: 96, width: '800', height: '480', size: '7.5', desc: '' };
  for (const id of [1, 2, 3]) usePPIStore.getState().addItem({ ...item, id });
  usePPIStore.getState().removeItem(2);
  const saved: typeof usePPIStore = restart(() => require('./ppi-store').usePPIStore);
  expect(saved.getState().savedItems.map(({ id }) => id)).toEqual([3, 1]);
});

describe('the devices store', () => {
  const { addDevice, updateDevice, removeDevice, getDeviceInfo, resetDevices } = useDevicesStore.getState();
  const listDevices = () => useDevicesStore.getState().devices;
  beforeEach(resetDevices);

  test('does not mix up devices without a `deviceId`', () => {
    addDevice({ sn: 'A', updateTime: 1 });
    addDevice({ sn: 'B', updateTime: 1 });
    updateDevice(undefined, { name: 'nobody' });
    removeDevice(undefined);
    expect(getDeviceInfo(undefined)).toBeUndefined();
    expect(listDevices()).toEqual([
      { sn: 'A', updateTime: 1 },
      { sn: 'B', updateTime: 1 },
    ]);
  });

  test('merges a record into the existing one of the same device', () => {
    addDevice({ sn: 'A', battery: 50, updateTime: 1 });
    addDevice({ sn: 'B' });
    addDevice({ sn: 'A', deviceId: '7', name: 'Door' });
    updateDevice('A', { name: 'Gate' });
    updateDevice('7', { battery: 40 });
    expect(listDevices()[0]).toEqual({
      sn: 'A',
      deviceId: '7',
      name: 'Gate',
      battery: 40,
      updateTime: expect.any(Number),
    });
    expect(getDeviceInfo('7')?.updateTime).toBeGreaterThan(1);
    removeDevice('7');
    expect(listDevices().map(({ sn }) => sn)).toEqual(['B']);
  });

  test('useDeviceInfo returns one device or throws, and useDevices returns the sorted list', async () => {
    addDevice({ sn: 'A', updateTime: 1 });
    addDevice({ sn: 'B', updateTime: 2, name: 'b' });
    addDevice({ sn: 'C', updateTime: 2, name: 'c' });
    const { result } = await renderHook(() => ({ one: useDeviceInfo('A'), all: useDevices() }));
    expect(result.current.all.sortedDevices.map(({ sn }) => sn)).toEqual(['C', 'B', 'A']);
    await act(() => result.current.one.setDeviceInfo({ name: 'Door' }));
    expect(result.current.one.deviceInfo.name).toBe('Door');

    const missing = await renderHook(() => useDeviceInfo('X', { allowMissing: true }));
    expect(missing.result.current.deviceInfo).toBeUndefined();
    jest.spyOn(console, 'error').mockImplementation();
    await expect(renderHook(() => useDeviceInfo('X'))).rejects.toThrow(
      'useDeviceInfo Error: Device with deviceId or sn "X" was not found in the store.',
    );
  });
});
