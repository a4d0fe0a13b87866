import { FLEET_IDENTITIES } from '@dev/devices/fleet-identities';
import { act, renderHook } from '@testing-library/react-native';
import { run } from '@/ble/ble-stack.fixture';
import { flushLogFile } from '@/core/log/file-transport';
import { Logger } from '@/core/log/logger';
import { loggerConfig } from '@/core/log/logger-config';
import { serverConfigService } from '@/core/server/server-config-service';
import { DevicePasswordManager } from '@/device-ops/device-password-manager';
import { BleManager } from '@/device-ops/wiring';
import { readFileText } from '@/platform/files';
import { useDeviceRead } from './use-device-read';
import { useDeviceServerConnect } from './use-device-server-connect';
import { useDeviceWrite } from './use-device-write';

jest.useFakeTimers();

const SN = FLEET_IDENTITIES[0]?.sn ?? '';
const SECRETS = {
  wifi: 'wifi-s3cret',
  mqtt: 'mqtt-s3cret',
  device: DevicePasswordManager.getDefaultPassword(),
  activationToken: 'act1vation-t0ken',
};

/** Each secret as text and in hex, as a log of bytes would contain it. */
const spellings = Object.values(SECRETS).flatMap((secret) => [secret, Buffer.from(secret).toString('hex')]);

async function hook<Result>(use: () => Result): Promise<Result> {
  const { result } = await renderHook(use);
  return result.current;
}

test('reading and writing a device leaves none of its secrets in the log', async () => {
  Logger.setSeverity('debug');
  loggerConfig.setConfig({ dataVerbosity: 'full' });
  serverConfigService.initializeBasic({ officialNodes: [], defaultUrl: 'https://qel.example' });
  const { read } = await hook(useDeviceRead);
  const { write } = await hook(() => useDeviceWrite(SN));
  const { syncServerConfig } = await hook(() => useDeviceServerConnect(SN));
  await run(BleManager.init());
  await run(BleManager.connectBySn(SN));

  await act(() => run(read()));
  const wifiSetting = { ssid: 'Office', security_mode: 2, password: SECRETS.wifi };
  await act(() => run(write({ wifiSetting, mqttSetting: { mqtt_password: SECRETS.mqtt } })));
  await act(() => run(syncServerConfig({ token: SECRETS.activationToken })));
  const { deviceInfo } = await act(() => run(read()));
  expect(deviceInfo).toMatchObject({
    wifiSetting: { password: SECRETS.wifi },
    mqttSetting: { mqtt_password: SECRETS.mqtt },
    httpSetting: { activate_path: expect.stringContaining(SECRETS.activationToken) },
  });
  DevicePasswordManager.setPasswordBySn(SN, '111111');
  await expect(run(write({ wifiSetting: { ...wifiSetting, ssid: 'Hall' } }))).rejects.toThrow(
    'Wrong password',
  );

  await flushLogFile();
  const log = await readFileText(loggerConfig.getLogFilePath());
  expect(log).toContain('read device info success');
  expect(spellings.filter((secret) => log.includes(secret))).toEqual([]);
});
