import type { SimulatedDisplay } from '@dev/devices/display/simulated-display';
import { FLEET_IDENTITIES } from '@dev/devices/fleet-identities';
import type { FramedBehaviour } from '@dev/devices/framed-behaviour';
import type { SimulatedRadio } from '@dev/devices/radio';
import { act, renderHook } from '@testing-library/react-native';
import { run } from '@/ble/ble-stack.fixture';
import { serverConfigService } from '@/core/server/server-config-service';
import { BleManager } from '@/device-ops/wiring';
import { useDeviceRead } from '@/nearby/use-device-read';
import { bleRadio } from '@/platform/ble';
import { useWiFiNetworkReconfiguration } from './use-wifi-network-reconfiguration';

jest.useFakeTimers();

const { sn, peripheralId } = FLEET_IDENTITIES[0] as { sn: string; peripheralId: string };
const device = (bleRadio as SimulatedRadio).device(sn);
const display = (device.behaviour as FramedBehaviour<SimulatedDisplay>).protocol;
const answer = jest.spyOn(display, 'answer');

const networkOf = (ssid: string, password = '') => ({
  wifi: { ssid, bssid: '', rssi: -50, security_mode: password ? 2 : 0, band: 0 },
  password,
});
const OFFICE = networkOf('办公室', 'bangongshi');

const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
/** Longer than any run takes. */
const END = 90_000;

beforeAll(() =>
  serverConfigService.initializeBasic({ officialNodes: [], defaultUrl: 'https://qel.example' }),
);

async function connectDisplay() {
  device.faults = {};
  display.password = '807190';
  await run(BleManager.init());
  await run(BleManager.connectBySn(sn));
  const { result } = await renderHook(useDeviceRead);
  await act(() => run(result.current.read()));
  display.performed.length = 0;
  Object.assign(display.memory.http_settings ?? {}, { server_address: '' });

  const onCompleted = jest.fn(async () => {});
  const onError = jest.fn();
  const reconnectDevice = jest.fn((signal: AbortSignal) =>
    BleManager.connectBySn(sn, { scanTimeout: 15_000, maxRetries: 0, signal }),
  );
  const hook = await renderHook(() =>
    useWiFiNetworkReconfiguration({
      deviceId: sn,
      deviceSn: sn,
      getPeripheralId: () => peripheralId,
      reconnectDevice,
      onCompleted,
      onError,
    }),
  );
  const current = () => hook.result.current;
  const statuses = () => current().steps.map(({ status }) => status);
  const start = (network = OFFICE) => act(async () => void current().start(network));
  const reachPhase = async (index: number) => {
    while (statuses()[index] !== 'loading') await pass(5);
  };
  return { current, reachPhase, hook, onCompleted, onError, reconnectDevice, start, statuses };
}

const DONE = ['completed', 'completed', 'completed'];

it('connects a device to another network and to the server, and writes the server address only once', async () => {
  const { current, onCompleted, start, statuses } = await connectDisplay();
  await start();
  expect([statuses(), current().isReconfiguring]).toEqual([['loading', 'pending', 'pending'], true]);
  await pass(END);
  expect([statuses(), current().isReconfiguring]).toEqual([DONE, false]);
  expect(display.performed).toEqual(['wifi_reload', 'mqtt_reload']);
  expect(display.memory).toMatchObject({
    wifi_settings: { ssid: '办公室', password: 'bangongshi', security_mode: 2 },
    http_settings: { server_address: 'http://qel.example' },
  });
  expect(onCompleted).toHaveBeenCalledWith(OFFICE, expect.objectContaining({ aborted: false }));
  expect(current().joinedStatus.current).toMatchObject({ ssid: '办公室', connectStatus: 2 });

  await start(networkOf('Visitors'));
  await pass(END);
  expect(statuses()).toEqual(DONE);
  expect(display.performed).toEqual(['wifi_reload', 'mqtt_reload', 'wifi_reload']);
});

const WIFI_FAILED = 'WiFi connection failed. Check the network or password and try again';
const SERVER_FAILED = 'Server connection failed. Please check your network and try again';

it.each([
  ['a wrong password', networkOf('办公室', 'wrong'), 0, WIFI_FAILED],
  [
    'a password that is too long for the device',
    networkOf('办公室', 'x'.repeat(33)),
    0,
    'Network Password cannot exceed 32 bytes',
  ],
  ['a network without a connection to the server', networkOf('Cellar'), 2, SERVER_FAILED],
])('%s fails the related phase, and the next run can succeed', async (_, network, phase, message) => {
  const { current, onError, start, statuses } = await connectDisplay();
  await start(network);
  await pass(END);
  expect(current().steps[phase]).toMatchObject({ status: 'error', errorMessage: message });
  expect(onError.mock.calls).toEqual([[new Error(message)]]);
  await start();
  await pass(END);
  expect(statuses()).toEqual(DONE);
});

it('shows an error and changes nothing when the device has another password', async () => {
  const { current, start } = await connectDisplay();
  display.password = '111111';
  await start();
  await pass(END);
  expect(current().steps[0]?.errorMessage).toContain("Device password doesn't match");
  expect(display.performed).toEqual([]);
});

/** Index of a phase, and milliseconds since its start. */
const MOMENTS = [
  [0, 0],
  [0, 1000],
  [1, 0],
  [1, 20],
  [2, 0],
  [2, 1000],
] as const;

it.each(MOMENTS)('reconnects when the connection is lost in phase %i after %i ms', async (phase, ms) => {
  const { reachPhase, reconnectDevice, start, statuses } = await connectDisplay();
  await start();
  await reachPhase(phase);
  await pass(ms);
  device.link?.drop();
  await pass(END);
  expect(statuses()).toEqual(DONE);
  expect(reconnectDevice).toHaveBeenCalledTimes(1);
});

it.each(MOMENTS)(
  'sends nothing more to the device when the screen unmounts in phase %i after %i ms',
  async (phase, ms) => {
    const { hook, onCompleted, onError, reachPhase, start } = await connectDisplay();
    await start();
    await reachPhase(phase);
    await pass(ms);
    await hook.unmount();
    await run(BleManager.disconnect(peripheralId));
    answer.mockClear();
    await pass(END);
    expect([device.link, answer.mock.calls.length]).toEqual([null, 0]);
    expect(onCompleted).not.toHaveBeenCalled();
    expect(onError).not.toHaveBeenCalled();
  },
);

it('reconnects only once per run, and fails when the connection is lost again', async () => {
  const { current, reachPhase, start, statuses } = await connectDisplay();
  await start();
  await reachPhase(0);
  device.link?.drop();
  await reachPhase(2);
  device.link?.drop();
  await pass(END);
  expect(current().steps[2]?.errorMessage).toBe('The device is not connected over Bluetooth');
  await act(async () => void current().retry());
  await pass(END);
  expect(statuses()).toEqual(DONE);
});
