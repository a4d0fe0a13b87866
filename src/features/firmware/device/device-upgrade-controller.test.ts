import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';
import { FileService } from '@/core/files/file-service';
import { DeviceManager } from '@/device-ops/wiring';
import { md5 } from '@/platform/md5';
import { DeviceUpgradeController, type UpgradeSurroundings } from './device-upgrade-controller';
import { getFirmwareCacheUri } from './firmware-file-names';

jest.mock('expo-keep-awake', () => ({
  activateKeepAwakeAsync: jest.fn(async () => {}),
  deactivateKeepAwake: jest.fn(async () => {}),
}));
jest.mock('@/device-ops/wiring', () => ({ DeviceManager: { upgradeDevice: jest.fn() } }));
jest.useFakeTimers();

afterEach(() => jest.clearAllTimers());

const upgradeDevice = jest.mocked(DeviceManager.upgradeDevice);
const pass = (ms = 0) => jest.advanceTimersByTimeAsync(ms);

const release = {
  model: 'TD412A',
  version: '1.2',
  releaseNotes: '',
  fileSize: 5,
  releaseDate: '',
  downloadUrl: 'http://server/release.zpk',
  md5: md5(new TextEncoder().encode('image')),
};
const uri = `${FileService.getAvailableBaseDirectory()}picked.zpk`;
const file = { uri, name: 'picked.zpk', size: 0, pickedAt: 1 };

/** Each read returns the next of `versions`, or rejects with it if it is an error. */
function upgradeDeviceWith(versions: (string | Error)[], firmwareVersion = 'V1.1') {
  const surroundings = {
    deviceInfo: { sn: 'A', model: 'TD412A', firmwareVersion },
    getPeripheralId: () => 'p1',
    checkUpdate: jest.fn(async () => release),
    reconnectDevice: jest.fn(async () => {}),
    readDeviceFirmwareVersion: jest.fn(async () => {
      const version = versions.shift() ?? '';
      if (version instanceof Error) throw version;
      return version;
    }),
  } satisfies UpgradeSurroundings;
  const controller = new DeviceUpgradeController(surroundings);
  return { controller, surroundings, getState: () => controller.store.getState() };
}

beforeEach(async () => {
  await FileService.writeFileAsUtf8(getFirmwareCacheUri(release), 'image');
  await FileService.writeFileAsUtf8(uri, 'image');
});

test.each([
  ['V1.2.0', 'success', null],
  ['1.1', 'error', 'Version verification failed (expected 1.2, actual 1.1).'],
  ['', 'error', 'Unable to read device information. Please retry.'],
])(
  'when the device reports %j after receiving a release, the upgrade ends with the status %s',
  async (version, status, error) => {
    const { controller, getState } = upgradeDeviceWith([version]);
    await controller.checkUpdate();
    expect(getState()).toMatchObject({ status: 'available', downloadProgress: 100 });
    void controller.startUpgrade();
    await pass(19_999);
    expect(getState()).toMatchObject({ status: 'rebooting', error: null });
    await pass(1);
    expect(getState()).toMatchObject({ status, error });
    expect(upgradeDevice).toHaveBeenCalledWith(
      expect.objectContaining({ firmwareData: [...'image'].map((letter) => letter.charCodeAt(0)) }),
    );
  },
);

test.each([
  ['succeeds when the version has changed, even to an older one', ['V1.1', 'V1.0'], 'success'],
  ['fails when the version has not changed', [' v1.1', 'V1.1 '], 'error'],
  ['compares with the stored version when the first read fails', [new Error(), 'V1.1'], 'error'],
])('an upgrade with a picked file %s', async (_, versions, status) => {
  const { controller, getState } = upgradeDeviceWith(versions);
  controller.setLocalFirmwareFile(file);
  void controller.startUpgrade({ source: 'local' });
  await pass(20_000);
  expect(getState().status).toBe(status);
});

test.each([
  ['release', undefined, ['01.02'], 1],
  ['release', undefined, ['V1.1', 'V1.2'], 2],
  ['file', file, ['V1.1', 'V1.3'], 1],
  ['file', file, ['V1.1', new Error(), 'V1.3'], 2],
])(
  'a retry after a failed reconnect sends the %s again only if the device does not run it yet',
  async (_, picked, versions, times) => {
    const { controller, surroundings, getState } = upgradeDeviceWith(versions);
    await controller.checkUpdate();
    if (picked) controller.setLocalFirmwareFile(picked);
    surroundings.reconnectDevice.mockRejectedValue(new Error('not found'));
    void controller.startUpgrade({ source: picked ? 'local' : 'remote' });
    await pass(20_000);
    expect(getState()).toMatchObject({ status: 'error', error: 'not found' });
    surroundings.reconnectDevice.mockResolvedValue();
    void controller.retry();
    await pass(20_000);
    expect(getState()).toMatchObject({ status: 'success', error: null });
    expect(upgradeDevice).toHaveBeenCalledTimes(times);
  },
);

test('ignores a damaged cached release', async () => {
  await FileService.writeFileAsUtf8(getFirmwareCacheUri(release), 'damage');
  const { controller, getState } = upgradeDeviceWith([]);
  await controller.checkUpdate();
  expect(getState()).toMatchObject({ status: 'available', downloadProgress: 0, cachedFileUri: null });
});

test('sends no picked file to a device whose version is unknown', async () => {
  const { controller, getState } = upgradeDeviceWith([''], '');
  await controller.startUpgrade({ source: 'local', file });
  expect(getState()).toMatchObject({ status: 'error', error: expect.stringContaining('Unable to read') });
  expect(upgradeDevice).not.toHaveBeenCalled();
});

test('ignores a second start, and sends the file that was picked for the first one', async () => {
  const { controller, surroundings, getState } = upgradeDeviceWith([]);
  let tellVersion = (_version: string) => {};
  surroundings.readDeviceFirmwareVersion.mockReturnValue(
    new Promise((resolve) => {
      tellVersion = resolve;
    }),
  );
  controller.setLocalFirmwareFile(file);
  void controller.startUpgrade({ source: 'local' });
  await pass();
  controller.setLocalFirmwareFile({ ...file, uri: 'other', name: 'other.zpk' });
  void controller.startUpgrade({ source: 'local' });
  await pass();
  tellVersion('V1.1');
  await pass();
  expect(upgradeDevice).toHaveBeenCalledTimes(1);
  expect(getState().cachedFileUri).toBe(uri);
});

test('closing while the device restarts clears all timers and lets the phone sleep again', async () => {
  const { controller, getState } = upgradeDeviceWith([]);
  await controller.checkUpdate();
  void controller.startUpgrade();
  await pass(5000);
  expect(getState().status).toBe('rebooting');
  expect(activateKeepAwakeAsync).toHaveBeenCalledWith('device-upgrade');
  controller.close();
  await pass();
  expect(jest.getTimerCount()).toBe(0);
  expect(deactivateKeepAwake).toHaveBeenLastCalledWith('device-upgrade');
  expect(getState()).toMatchObject({ status: 'available', error: null });
});

test('a run does not change the state after a reset', async () => {
  const { controller, getState } = upgradeDeviceWith(['V1.1']);
  upgradeDevice.mockImplementationOnce(
    ({ signal }) =>
      new Promise((_, reject) => {
        signal?.addEventListener('abort', () => reject(new Error('Transfer cancelled')));
      }),
  );
  controller.setLocalFirmwareFile(file);
  void controller.startUpgrade({ source: 'local' });
  await pass();
  expect(getState().status).toBe('transferring');
  controller.reset();
  await pass();
  expect(getState()).toMatchObject({ status: 'idle', source: 'remote', localFirmwareFile: null });
});

test('rejects a start without a release or a valid file', async () => {
  const { controller } = upgradeDeviceWith([]);
  await expect(controller.startUpgrade()).rejects.toThrow('check for updates first');
  await expect(controller.startUpgrade({ source: 'local' })).rejects.toThrow('select a local firmware file');
  await FileService.writeFileAsUtf8(uri, '');
  await expect(controller.startUpgrade({ source: 'local', file })).rejects.toThrow('file is empty');
  await FileService.deleteFile(uri);
  await expect(controller.startUpgrade({ source: 'local', file })).rejects.toThrow('file is missing');
});
