import { run } from '@/ble/ble-stack.fixture';
import { DeviceModel } from '@/device-model/device-model';
import { DevicePasswordManager } from './device-password-manager';
import { connectDisplay, PASSWORD } from './over-the-radio.fixture';

jest.useFakeTimers();

const FULL_READ = 0xee;
const QUERY = 0xef;
const RESTART_MS = 5000;

afterEach(() => {
  jest.clearAllTimers();
  DevicePasswordManager.clearAll();
});

it('accepts the right password and rejects a wrong one', async () => {
  const { deviceManager, identity } = await connectDisplay();
  await expect(run(deviceManager.auth(PASSWORD))).resolves.toEqual({ check_password_reply: { result: 0 } });
  await expect(run(deviceManager.auth('111111'))).rejects.toMatchObject({
    name: 'CHECK_PASSWORD_ERROR',
    details: { passwordId: identity.peripheralId },
  });
});

describe.each(['wifi', 'lora', 'cellular'] as const)('a %s display', (kind) => {
  it('is read completely', async () => {
    const { deviceManager, display } = await connectDisplay(kind);
    const { tslInfo, rawData } = await run(deviceManager.read());
    expect(tslInfo).toMatchObject(display.memory);
    expect(rawData.length).toBeGreaterThan(100);
  });

  it('is converted to device info with the fields of its kind', async () => {
    const { deviceManager, identity } = await connectDisplay(kind);
    const { tslInfo } = await run(deviceManager.read());
    const info = DeviceModel.fromTSL(tslInfo).toDeviceInfo();
    expect(info).toMatchObject({
      sn: identity.sn,
      model: identity.model,
      localName: identity.bleName,
      firmwareVersion: expect.stringMatching(/1\.0\.5$/),
      battery: 87,
    });
    expect([info.wifiStatus !== undefined, info.lorawanSetting !== undefined]).toEqual([
      kind === 'wifi',
      kind === 'lora',
    ]);
  });
});

it('rejects with DEVICE_RESOURCE_NOT_SUPPORTED for an unknown TSL version', async () => {
  const { deviceManager, display } = await connectDisplay();
  display.memory.tsl_version = 'v7.0';
  const read = run(deviceManager.read());
  await expect(read).rejects.toMatchObject({ name: 'DEVICE_RESOURCE_NOT_SUPPORTED' });
});

it('reads the device once per connection, also for two operations that start at the same time', async () => {
  const { deviceManager, requestCodes } = await connectDisplay();
  const both = [deviceManager.query(['device_status']), deviceManager.query(['temperature'])];
  const [status, temperature] = await run(Promise.all(both));
  expect(status?.tslInfo).toMatchObject({ device_status: 1 });
  expect(temperature?.tslInfo).toMatchObject({ temperature: 21.5 });
  expect(requestCodes()).toEqual([FULL_READ, QUERY, QUERY]);
});

it('changes only the written setting', async () => {
  const { deviceManager, display, write } = await connectDisplay();
  await run(deviceManager.read());
  const before = structuredClone(display.memory);
  await run(write({ wifi_settings: { ssid: '办公室' } }));
  expect(display.memory).toEqual({
    ...before,
    wifi_settings: { ...before.wifi_settings, ssid: '办公室' },
  });
});

it('changes nothing with a wrong password', async () => {
  const { deviceManager, display, device, write } = await connectDisplay();
  await run(deviceManager.read());
  const before = structuredClone(display.memory);
  DevicePasswordManager.setPassword(device.id, '111111');
  await expect(run(write({ device_status: 0 }))).rejects.toMatchObject({ name: 'CHECK_PASSWORD_ERROR' });
  expect(display.memory).toEqual(before);
});

it('rejects with the error that the display reports for an invalid value', async () => {
  const { deviceManager, write } = await connectDisplay();
  await run(deviceManager.read());
  await expect(run(write({ http_settings: { activate_port: 0 } }))).rejects.toThrow('Write params error');
});

describe('a command', () => {
  it.each([
    ['refreshScreen', 'screen_refresh'],
    ['reloadWiFi', 'wifi_reload'],
    ['reloadMqtt', 'mqtt_reload'],
    ['reloadLoRaWAN', 'lorawan_reload'],
    ['restart', 'reboot'],
    ['reset', 'reset'],
  ] as const)('%s is carried out, unless the display refuses', async (operation, id) => {
    const { deviceManager, display } = await connectDisplay();
    await run(deviceManager[operation]());
    expect(display.performed).toEqual([id]);
    display.refused[id] = 10;
    await expect(run(deviceManager[operation]())).rejects.toThrow('Association error');
    expect(display.performed).toEqual([id]);
  });

  it('is reported as refused, even when the acceptance of an earlier one arrives late', async () => {
    const { deviceManager, display, device } = await connectDisplay();
    await run(deviceManager.read());
    device.faults = { reply: { lateMs: 5300 } };
    await expect(run(deviceManager.refreshScreen())).rejects.toMatchObject({ name: 'TIMEOUT' });
    device.faults = { reply: { lateMs: 1000 } };
    display.refused.screen_refresh = 10;
    await expect(run(deviceManager.refreshScreen())).rejects.toThrow('Association error');
  });

  it('restart ends the connection, and the display keeps its settings', async () => {
    const { bleManager, deviceManager, display, reconnect, write } = await connectDisplay();
    await run(deviceManager.read());
    await run(write({ ble_settings: { name: 'Front desk' } }));
    await run(deviceManager.restart());
    await jest.advanceTimersByTimeAsync(RESTART_MS);
    expect(bleManager.getCurrentConnectedPeripheral() ?? null).toBeNull();
    await reconnect();
    expect(bleManager.getCurrentConnectedPeripheral()?.name).toBe('Front desk');
    const { tslInfo } = await run(deviceManager.query(['ble_settings.name']));
    expect(tslInfo).toMatchObject({ ble_settings: { name: 'Front desk' } });
    expect(display.performed).toEqual(['reboot']);
  });

  it('reset restores the factory settings', async () => {
    const { deviceManager, display, reconnect, write } = await connectDisplay();
    const before = structuredClone(display.memory);
    await run(deviceManager.read());
    await run(write({ http_settings: { server_address: 'http://qel.example' }, device_status: 0 }));
    await run(deviceManager.reset());
    await jest.advanceTimersByTimeAsync(RESTART_MS);
    await reconnect();
    const { tslInfo } = await run(deviceManager.read());
    expect(tslInfo).toMatchObject(before);
  });
});

it('measures an exchange', async () => {
  const { deviceManager, device } = await connectDisplay();
  await expect(run(deviceManager.transmissionTest())).resolves.toEqual({
    success: true,
    duration: expect.any(Number),
    rssi: device.rssi,
    signal: expect.any(Number),
    // The query's code, the count, and one code for each of the five requested fields.
    sentBytes: 7,
    receivedBytes: 3 + 9 + 3 + 9 + 2,
  });
});
