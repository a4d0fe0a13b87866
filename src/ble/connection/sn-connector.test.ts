import { createFleet } from '@dev/devices/fleet';
import { FLEET_IDENTITIES } from '@dev/devices/fleet-identities';
import { echoProtocol, FramedBehaviour } from '@dev/devices/framed-behaviour';
import { SimulatedRadio } from '@dev/devices/radio';
import type { BleManager } from '../ble-manager';
import { A, B, createBleStack, discover, run, start } from '../ble-stack.fixture';

jest.useFakeTimers();
afterEach(() => jest.clearAllTimers());

it('finds the right one of two devices with the same name', async () => {
  const twins = FLEET_IDENTITIES.filter(({ bleName }) => bleName === 'Shelf label');
  expect(twins).toHaveLength(2);
  for (const { sn, peripheralId } of twins) {
    const { ble } = await start();
    const stages: string[] = [];
    const onProgress = (stage: string) => void stages.push(stage);
    const connected = await run(ble.connectBySn(sn, { onProgress }));
    expect(connected).toMatchObject({ id: peripheralId, sn: sn.toLowerCase(), connected: true });
    expect(connected).toBe(ble.getCurrentConnectedPeripheral());
    expect(stages).toEqual(['scanning', 'found', 'connecting', 'connected']);
  }
});

it('rejects with PERIPHERAL_NOT_FOUND after the requested number of scans', async () => {
  const { ble, radio } = await start([A]);
  const scan = jest.spyOn(radio, 'scan');
  const missing = { name: 'PERIPHERAL_NOT_FOUND', cause: `Device with SN ${B.sn} not found` };
  await expect(run(ble.connectBySn(B.sn, { maxRetries: 0 }))).rejects.toMatchObject(missing);
  expect(scan).toHaveBeenCalledTimes(1);
  await expect(run(ble.connectBySn(B.sn))).rejects.toMatchObject(missing);
  expect(scan).toHaveBeenCalledTimes(4);
});

it('waits for a running initialization, and skips the scan when the search has already timed out', async () => {
  const radio = new SimulatedRadio(createFleet());
  const { ble, native } = createBleStack(radio);
  const scan = jest.spyOn(radio, 'scan');
  const answerIn = (ms: number) => () => new Promise<void>((resolve) => setTimeout(resolve, ms));
  jest.spyOn(native, 'checkAndroidPermission').mockImplementation(answerIn(1000));
  const started = ble.init();
  await expect(run(ble.connectBySn(A.sn, { scanTimeout: 500, maxRetries: 0 }))).rejects.toMatchObject({
    name: 'PERIPHERAL_NOT_FOUND',
  });
  const connected = ble.connectBySn(A.sn, { maxRetries: 0 });
  await run(started);
  await expect(run(connected)).resolves.toMatchObject({ connected: true });
  expect(scan).toHaveBeenCalledTimes(1);
});

it('disconnects another device, but only after the new connection succeeded', async () => {
  const { ble, radio } = await start([A, B]);
  const lost = jest.fn();
  ble.on('disconnect', lost);
  const connectedIds = async () => (await radio.getConnectedPeripherals([])).map(({ id }) => id);
  await run(ble.connectBySn(A.sn));
  radio.device(B.sn).faults = { hidden: true };
  await expect(run(ble.connectBySn(B.sn))).rejects.toMatchObject({ name: 'PERIPHERAL_NOT_FOUND' });
  expect(await connectedIds()).toEqual([A.peripheralId]);

  radio.device(B.sn).faults = {};
  await run(ble.connectBySn(B.sn));
  expect(await connectedIds()).toEqual([B.peripheralId]);
  expect(lost).not.toHaveBeenCalled();
});

it('makes a device that is already connected the current one, without a scan', async () => {
  const { ble, radio } = await start([A, B]);
  await run(ble.connectBySn(A.sn));
  await run(ble.connect(B.peripheralId));
  const scan = jest.spyOn(radio, 'scan');
  await expect(run(ble.connectBySn(A.sn))).resolves.toMatchObject({ id: A.peripheralId, connected: true });
  expect(ble.getCurrentConnectedPeripheral()?.id).toBe(A.peripheralId);
  expect(scan).not.toHaveBeenCalled();
});

it('finds a connected device whose record was removed by a scan', async () => {
  const stack = await start([A, B]);
  await run(stack.ble.connectBySn(A.sn));
  await run(stack.ble.connect(B.peripheralId));
  await discover(stack);
  expect(stack.ble.getPeripheral(A.peripheralId)).toBeUndefined();
  await expect(run(stack.ble.connectBySn(A.sn))).resolves.toMatchObject({ id: A.peripheralId });
});

it('keeps an overdue reply out of the next exchange when the device is already connected', async () => {
  const { ble, radio, commander, protocol } = await start([A]);
  const send = (payload: number[]) => run(commander.send(protocol.encodeFrame(payload)));
  await run(ble.connectBySn(A.sn));
  radio.device(A.sn).behaviour = new FramedBehaviour(echoProtocol);
  radio.device(A.sn).faults = { reply: { lateMs: 5300 } };
  await expect(send([1])).rejects.toMatchObject({ name: 'TIMEOUT' });
  radio.device(A.sn).faults = { reply: { lateMs: 1000 } };
  await run(ble.connectBySn(A.sn));
  await expect(send([2])).resolves.toEqual([2]);
});

it('rejects immediately when Bluetooth goes off', async () => {
  const { ble, radio } = await start([A]);
  setTimeout(() => radio.setState('off'), 3000);
  const startedAt = Date.now();
  await expect(run(ble.connectBySn(B.sn))).rejects.toMatchObject({ name: 'BLE_NOT_ENABLED' });
  expect(Date.now() - startedAt).toBe(3000);
  expect(ble.isScanning).toBe(false);
});

it('reports a failed scan, not a missing device, when Android’s scan limit is reached', async () => {
  const { ble, radio } = await start([A]);
  // Android's scan limit also counts scans from before an app restart.
  for (let scans = 0; scans < 5; scans++) await radio.scan([], 1);
  const startedAt = Date.now();
  const connecting = ble.connectBySn(A.sn, { maxRetries: 0 });
  await expect(run(connecting)).rejects.toThrow('Failed to start scanning, please try again');
  expect(Date.now() - startedAt).toBeLessThan(100);
});

it('retries when the device refuses the connection', async () => {
  const { ble, radio } = await start();
  radio.device(A.sn).faults.refuseConnects = 2;
  await expect(run(ble.connectBySn(A.sn))).resolves.toMatchObject({ connected: true });
});

it.each([
  ['the scan', 50],
  ['the connection', 130],
])('leaves no connection when it is aborted during %s', async (_, afterMs) => {
  const { ble, radio } = await start();
  const listeners = radio.events.listenerCount;
  const controller = new AbortController();
  setTimeout(() => controller.abort(), afterMs);
  const connecting = ble.connectBySn(A.sn, { signal: controller.signal });
  await expect(run(connecting)).rejects.toThrow('RETRY_ABORTED');
  await jest.advanceTimersByTimeAsync(6000);
  await expect(radio.getConnectedPeripherals([])).resolves.toEqual([]);
  expect([radio.events.listenerCount, jest.getTimerCount()]).toEqual([listeners, 0]);
});

it.each([
  ['a search', (ble: BleManager) => ble.connectBySn(A.sn)],
  ['an exchange', (ble: BleManager) => ble.beforeSend(A.peripheralId)],
  ['a connection to another device', (ble: BleManager) => ble.connect(B.peripheralId)],
])(
  '%s succeeds while a previous search is still being stopped',
  async (_, connect: (ble: BleManager) => Promise<unknown>) => {
    const { ble, radio } = await start();
    // The phone takes a while to cancel a connection attempt.
    radio.device(A.sn).faults = { ignoreConnects: true, hideDisconnects: true };
    const first = ble.connectBySn(A.sn);
    first.catch(() => {});
    await jest.advanceTimersByTimeAsync(2000);
    radio.device(A.sn).faults.ignoreConnects = false;

    const stopped = ble.stopConnectBySn();
    await run(connect(ble));
    await run(stopped);
    await expect(run(first)).rejects.toThrow('RETRY_ABORTED');
    expect(ble.getCurrentConnectedPeripheral()?.connected).toBe(true);
  },
);
