import { buildFirmwareImage } from '@dev/devices/firmware-image';
import { run } from '@/ble/ble-stack.fixture';
import { isTransferCancelledError } from '@/core/timing/cancellation';
import { connectDisplay } from './over-the-radio.fixture';

jest.useFakeTimers();

afterEach(() => jest.clearAllTimers());

const IMAGE = buildFirmwareImage('01.01.00', 5000);
const PACKETS = Math.ceil(IMAGE.length / 237);
/** The time that the app allows for the restart of a display. */
const INSTALL_MS = 20_000;

type Connected = Awaited<ReturnType<typeof connectDisplay>>;

async function readVersion({ deviceManager }: Connected) {
  const { tslInfo } = await run(deviceManager.query(['version']));
  return tslInfo.version;
}

async function upgrade(connected: Connected) {
  const onProgress = jest.fn();
  await run(connected.deviceManager.upgradeDevice({ firmwareData: IMAGE, onProgress }));
  await jest.advanceTimersByTimeAsync(INSTALL_MS);
  await connected.reconnect();
  return onProgress;
}

it('installs the new version on the display', async () => {
  const connected = await connectDisplay();
  expect(await readVersion(connected)).toMatchObject({ firmware_version: 'v1.0.5' });
  const onProgress = await upgrade(connected);
  expect(onProgress).toHaveBeenCalledTimes(PACKETS);
  expect(onProgress).toHaveBeenNthCalledWith(1, 237, IMAGE.length);
  expect(onProgress).toHaveBeenLastCalledWith(IMAGE.length, IMAGE.length);
  expect(await readVersion(connected)).toMatchObject({ firmware_version: 'v1.1.0' });
});

it('can be cancelled, and started again', async () => {
  const connected = await connectDisplay();
  const controller = new AbortController();
  const onProgress = (sent: number) => sent > 2000 && controller.abort();
  const transfer = connected.deviceManager.upgradeDevice({
    firmwareData: IMAGE,
    onProgress,
    signal: controller.signal,
  });
  const failure = await run(transfer).catch((error) => error);
  expect(isTransferCancelledError(failure)).toBe(true);
  await jest.advanceTimersByTimeAsync(INSTALL_MS);
  expect(await readVersion(connected)).toMatchObject({ firmware_version: 'v1.0.5' });
  await upgrade(connected);
  expect(await readVersion(connected)).toMatchObject({ firmware_version: 'v1.1.0' });
});

it('fails when the connection is lost, and the display keeps its old version', async () => {
  const connected = await connectDisplay();
  await readVersion(connected);
  connected.device.faults.dropAfterPackets = 10;
  await expect(run(connected.deviceManager.upgradeDevice({ firmwareData: IMAGE }))).rejects.toBeInstanceOf(
    Error,
  );
  await jest.advanceTimersByTimeAsync(INSTALL_MS);
  await connected.reconnect();
  expect(await readVersion(connected)).toMatchObject({ firmware_version: 'v1.0.5' });
});
