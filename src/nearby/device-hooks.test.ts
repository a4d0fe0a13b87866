import { act, renderHook } from '@testing-library/react-native';
import { serverConfigService } from '@/core/server/server-config-service';
import { useDevicesStore } from '@/core/stores/devices-store';
import {
  FULL_READ_ACCEPTED,
  identity,
  LORA_SN,
  textField,
  WIFI_SN,
} from '@/device-ops/codec/payload.fixture';
import { DevicePasswordManager } from '@/device-ops/device-password-manager';
import { type createFakeDevice, FULL_READ } from '@/device-ops/fake-device.fixture';
import type { DeviceInfo } from '@/domain/device/device-info';
import { useDeviceRead } from './use-device-read';
import { useDeviceServerConnect } from './use-device-server-connect';
import { useDeviceWrite } from './use-device-write';

jest.mock('@/device-ops/wiring', () => {
  const device = jest.requireActual('@/device-ops/fake-device.fixture').createFakeDevice();
  return { BleManager: device.bleManager, DeviceManager: device.deviceManager, device };
});
const { device }: { device: ReturnType<typeof createFakeDevice> } = jest.requireMock('@/device-ops/wiring');

const SN = WIFI_SN.toUpperCase();
const SERVER = {
  server_address: 'http://qel.example',
  activate_port: 80,
  activate_path: '/api/v1/auth/device/activate',
};
const ADDRESS = `B9 02 ${textField(SERVER.server_address, 64)}`;
const PORT = 'B9 43 50 00';
const PATH = `B9 45 ${textField(SERVER.activate_path, 64)}`;
const FLAG = 'B9 01 00';

const writes = () => device.requests.filter((request) => request.startsWith('FC'));
const stored = () => useDevicesStore.getState().getDeviceInfo(SN);
const store = (info: DeviceInfo) => useDevicesStore.getState().setDevices([{ sn: SN, ...info }]);

async function render<Result>(hook: () => Result): Promise<Result> {
  const { result } = await renderHook(hook);
  return result.current;
}

beforeAll(() =>
  serverConfigService.initializeBasic({ officialNodes: [], defaultUrl: 'https://qel.example' }),
);

beforeEach(() => {
  device.link.answer = () => undefined;
  device.link.current = device.peripheral;
  device.actionApi.clearDeviceResourceContextReady();
  device.requests.length = 0;
  useDevicesStore.getState().resetDevices();
  DevicePasswordManager.clearAll();
});

describe('reading', () => {
  test('stores the device and associates its serial number with the peripheral', async () => {
    const { read } = await render(useDeviceRead);
    const { deviceInfo } = await act(() => read());
    expect(deviceInfo.sn).toBe(SN);
    expect(stored()).toMatchObject(deviceInfo);
    DevicePasswordManager.setPassword('P1', '123456');
    expect(DevicePasswordManager.getPasswordBySn(SN)).toEqual({ password: '123456', isRemember: true });
  });

  test('stores nothing when it fails', async () => {
    device.link.answer = () => 'EF 31 EE';
    const { read } = await render(useDeviceRead);
    await expect(read()).rejects.toMatchObject({ name: 'CHECK_PASSWORD_ERROR' });
    expect(stored()).toBeUndefined();
  });
});

describe('writing', () => {
  test('sends only changed settings, and those in `skipDiffKeys` even if unchanged', async () => {
    const wifiSetting = { ssid: 'Office', security_mode: 2 };
    const asRead = { ...wifiSetting, mac: 'A0B1C2D3E4F5', info_version: 3 };
    store({ wifiSetting: asRead });
    const { write } = await render(() => useDeviceWrite(SN));
    await expect(write({ wifiSetting: asRead })).resolves.toEqual({ success: true, hasChanges: false });
    expect(device.requests).toEqual([]);
    await act(() => write({ wifiSetting: { ...asRead, security_mode: 7 } }));
    expect(writes()[0]).toMatch(/^FC 06( \w\w){6} C3 A4 07$/);
    await act(() => write({ wifiSetting }, { skipDiffKeys: ['wifiSetting'] }));
    expect(writes()[1]).toContain(textField('Office', 32));
  });

  test('replaces stored nested settings with only the written fields', async () => {
    store({ httpSetting: { ...SERVER, activate_flag: 0 } });
    const { write } = await render(() => useDeviceWrite(SN));
    await act(() => write({ httpSetting: { server_address: '' } }));
    expect(stored()?.httpSetting).toEqual({ server_address: '' });
    await act(() => write({ httpSetting: { ...SERVER, activate_flag: 0 } }));
    for (const part of [ADDRESS, PORT, PATH, FLAG]) expect(writes()[1]).toContain(part);
  });

  test('rejects when the connected device supports none of the settings', async () => {
    device.link.answer = (request) =>
      request === FULL_READ ? `${FULL_READ_ACCEPTED} ${identity(LORA_SN)}` : undefined;
    store({});
    const { write } = await render(() => useDeviceWrite(SN));
    await expect(write({ wifiSetting: { ssid: 'Office' } })).rejects.toMatchObject({
      name: 'NOT_SUPPORT_WRITE',
    });
    expect(writes()).toEqual([]);
    expect(stored()).toEqual({ sn: SN });
  });

  test.each([
    [{ wifiSetting: { ssid: '办'.repeat(11) } }, 'Network Name cannot exceed 32 bytes'],
    [{ wifiSetting: { password: 'x'.repeat(33) } }, 'Network Password cannot exceed 32 bytes'],
    [{ httpSetting: { server_address: 'x'.repeat(65) } }, 'Server URL cannot exceed 64 bytes'],
    [{ httpSetting: { activate_path: 'x'.repeat(65) } }, 'Activation Path cannot exceed 64 bytes'],
  ])('rejects %j, which is too long for the device', async (settings, message) => {
    store({});
    const { write } = await render(() => useDeviceWrite(SN));
    await expect(write(settings)).rejects.toThrow(message);
    expect(device.requests).toEqual([]);
  });

  test('rejects without a connected device', async () => {
    store({});
    device.link.current = null;
    const { write } = await render(() => useDeviceWrite(SN));
    await expect(write({ wifiSetting: { ssid: 'Office' } })).rejects.toMatchObject({
      name: 'NOT_CONNECTED_PERIPHERAL',
    });
  });

  test('rejects for a device that is not stored', async () => {
    const { write } = await render(() => useDeviceWrite('unknown'));
    await expect(write({ wifiSetting: { ssid: 'Office' } })).rejects.toThrow(
      'device info is null for id: unknown',
    );
    expect(device.requests).toEqual([]);
  });
});

describe('writing the server address', () => {
  const connect = () => render(() => useDeviceServerConnect(SN));

  test('does nothing when the settings are already correct, unless `force` is set', async () => {
    store({ httpSetting: { ...SERVER, activate_flag: 0 } });
    const { syncServerConfig } = await connect();
    await expect(syncServerConfig()).resolves.toEqual({ synced: false });
    expect(device.requests).toEqual([]);
    await expect(syncServerConfig({ force: true })).resolves.toEqual({ synced: true });
    expect(device.requests).toEqual([FULL_READ, 'C6']);
  });

  test('compares with the settings that were just read, not with the stored ones', async () => {
    store({ httpSetting: { ...SERVER, activate_flag: 0 } });
    const { syncServerConfig } = await connect();
    const currentHttpSetting = { ...SERVER, server_address: '' };
    await act(() => syncServerConfig({ currentHttpSetting }));
    expect(writes()).toHaveLength(1);
    expect(writes()[0]).toContain(ADDRESS);
  });

  test('keeps an activation token that only the device has', async () => {
    store({ httpSetting: SERVER });
    const { syncServerConfig } = await connect();
    const currentHttpSetting = { ...SERVER, activate_path: `${SERVER.activate_path}?token=abc` };
    await expect(syncServerConfig({ currentHttpSetting })).resolves.toEqual({ synced: false });
    await act(() => syncServerConfig({ currentHttpSetting: { ...currentHttpSetting, server_address: '' } }));
    expect(writes()[0]).toContain(ADDRESS);
    expect(writes()[0]).not.toContain('B9 45');
  });

  test('waits until the device is connected to the server, and rejects after three checks', async () => {
    const { waitForServerConnect } = await connect();
    const wait = async (...statuses: string[]) => {
      device.link.answer = (request) =>
        request.startsWith('EF') ? `DB ${SN} ${statuses.shift()}` : undefined;
      const outcome = waitForServerConnect().catch((error: unknown) => error);
      await jest.runAllTimersAsync();
      return outcome;
    };
    jest.useFakeTimers();
    expect(await wait('B8 00 01', 'B8 00 02 BA 00 01', 'B8 00 02 BA 00 02')).toBeUndefined();
    const message = 'Server connection failed. Please check your network and try again';
    expect(await wait('B8 00 00', 'B8 00 00', 'B8 00 00', 'B8 00 02 BA 00 02')).toEqual(new Error(message));
    jest.useRealTimers();
  });
});
