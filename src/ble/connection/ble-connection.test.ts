import { SimulatedRadio } from '@dev/devices/radio';
import { BleError } from '../ble-error';
import { A, B, createBleStack, discover, run, start } from '../ble-stack.fixture';

jest.useFakeTimers();
afterEach(() => jest.clearAllTimers());

it('sets the state to "unauthorized" when the user refuses permissions, but only at the first start', async () => {
  const { ble, native } = createBleStack(new SimulatedRadio([]));
  const refusal = BleError.create('PERMISSION_NOT_GRANTED');
  const checkPermission = jest.spyOn(native, 'checkAndroidPermission');
  checkPermission.mockRejectedValueOnce(refusal);
  await expect(ble.init()).rejects.toBe(refusal);
  expect(ble.bleState).toBe('unauthorized');
  await expect(ble.init()).resolves.toBe('on');
  checkPermission.mockRejectedValueOnce(refusal);
  await expect(ble.init()).rejects.toBe(refusal);
  expect(ble.bleState).toBe('on');
});

describe('connecting by id', () => {
  it('shares one attempt between concurrent calls', async () => {
    const stack = await start();
    await discover(stack);
    const connect = jest.spyOn(stack.radio, 'connect');
    await run(Promise.all([stack.ble.connect(A.peripheralId), stack.ble.connect(A.peripheralId)]));
    expect(connect).toHaveBeenCalledTimes(1);
  });

  it('makes three attempts of 10 s, 500 ms apart', async () => {
    const stack = await start();
    await discover(stack);
    stack.radio.device(A.sn).faults.ignoreConnects = true;
    const connect = jest.spyOn(stack.radio, 'connect');
    const startedAt = Date.now();
    await expect(run(stack.ble.connect(A.peripheralId))).rejects.toMatchObject({ name: 'CONNECT_FAILED' });
    expect(connect).toHaveBeenCalledTimes(3);
    expect(Date.now() - startedAt).toBe(31_000);
  });

  it('rejects all callers when it is cancelled, also one that joins during the cancellation', async () => {
    const stack = await start();
    await discover(stack);
    stack.radio.device(A.sn).faults.ignoreConnects = true;
    const disconnect = jest.spyOn(stack.radio, 'disconnect');
    const first = stack.ble.connect(A.peripheralId);
    await jest.advanceTimersByTimeAsync(100);
    const stopped = stack.ble.stopConnect();
    const joined = stack.ble.connect(A.peripheralId);
    const outcomes = run(Promise.allSettled([first, joined]));
    const aborted = { status: 'rejected', reason: expect.objectContaining({ message: 'RETRY_ABORTED' }) };
    await expect(outcomes).resolves.toEqual([aborted, aborted]);
    await run(stopped);
    expect(disconnect).toHaveBeenCalledTimes(2);
    expect(stack.managers.connection.activeConnectTasks.size).toBe(0);
  });

  it.each([
    ['', 'Peripheral ID is empty'],
    ['nobody', 'Peripheral nobody not found in cache after scan'],
  ])('fails for the id "%s"', async (id, cause) => {
    const { ble } = await start();
    await expect(run(ble.connect(id))).rejects.toMatchObject({ name: 'PERIPHERAL_NOT_FOUND', cause });
  });
});

describe('a disconnect', () => {
  it('is reported to the listeners, unless it was requested silently', async () => {
    const { ble, devices } = await start([A, B]);
    const heard: string[] = [];
    ble.on('disconnect', ({ id }) => heard.push(id));
    await run(ble.connectBySn(B.sn));

    await run(ble.disconnect(A.peripheralId, true));
    devices[1]?.link?.drop();
    expect(heard).toEqual([B.peripheralId]);

    await run(ble.connectBySn(A.sn));
    await run(ble.disconnect(A.peripheralId, true));
    expect(ble.getPeripheral(A.peripheralId)).toMatchObject({ connected: false, connectedTime: null });
    expect(heard).toEqual([B.peripheralId]);

    await run(ble.connectBySn(A.sn));
    devices[0]?.link?.drop();
    expect(heard).toEqual([B.peripheralId, A.peripheralId]);
  });

  it('makes another connected device the current one', async () => {
    const { ble, devices } = await start([A, B]);
    await run(ble.connectBySn(A.sn));
    await run(ble.getServices(A.peripheralId));
    await run(ble.connect(B.peripheralId));
    devices[1]?.link?.drop();
    expect(ble.getCurrentConnectedPeripheral()).toBeNull();
    await jest.advanceTimersByTimeAsync(0);
    expect([ble.getCurrentConnectedPeripheral()?.id, ble.bleState]).toEqual([A.peripheralId, 'connected']);
    devices[0]?.link?.drop();
    await jest.advanceTimersByTimeAsync(0);
    expect([ble.getCurrentConnectedPeripheral(), ble.bleState]).toEqual([null, 'disconnect']);
  });

  it('completes even when the phone never reports it', async () => {
    const stack = await start();
    const { ble, radio } = stack;
    await discover(stack);
    Object.assign(radio.device(A.sn).faults, { hideDisconnects: true, ignoreConnects: true });
    await expect(run(ble.connect(A.peripheralId, false))).rejects.toMatchObject({ name: 'CONNECT_FAILED' });

    radio.device(A.sn).faults.ignoreConnects = false;
    await run(ble.connect(A.peripheralId, false));
    await run(ble.disconnect(A.peripheralId));
    expect(ble.getPeripheral(A.peripheralId)?.connected).toBe(false);
    expect(radio.events.listenerCount).toBe(6);
  });

  it('updates the current record when Bluetooth goes off, also after a new advertisement has replaced it', async () => {
    const { ble, radio, devices } = await start([A]);
    await run(ble.connectBySn(A.sn));
    Object.assign(devices[0] ?? {}, { advertisesWhileConnected: true, rssi: -90 });
    await ble.scan([], 1);
    await jest.advanceTimersByTimeAsync(1000);
    expect(ble.getCurrentConnectedPeripheral()).toMatchObject({ connected: true, rssi: -90, signal: 1 });
    radio.events.emit('DidUpdateState', { state: 'off' });
    expect(ble.getCurrentConnectedPeripheral()).toMatchObject({ connected: false, connectedTime: null });
    expect(ble.isBleReady).toBe(false);
  });
});

it('drops a native connection that the app did not request', async () => {
  const { radio } = await start();
  await run(radio.connect(A.peripheralId));
  await jest.advanceTimersByTimeAsync(0);
  await expect(radio.getConnectedPeripherals([])).resolves.toEqual([]);
});

it('disconnects the current device before an exchange with another one', async () => {
  const { ble, radio } = await start([A, B]);
  await run(ble.connectBySn(A.sn));
  await run(ble.connect(B.peripheralId));
  await run(ble.beforeSend(A.peripheralId));
  const connected = await radio.getConnectedPeripherals([]);
  expect(connected.map(({ id }) => id)).toEqual([A.peripheralId]);
  expect([ble.getCurrentConnectedPeripheral()?.id, ble.bleState]).toEqual([A.peripheralId, 'connected']);
});

it('stores why a device disconnected, until it is connected again', async () => {
  const { ble, devices } = await start([A]);
  const { serviceUUID, notifyCharacteristicUUID } = ble.config;
  await run(ble.connectBySn(A.sn));
  await run(ble.beforeSend());
  const notice = [1, 1, 3, 0, 0, 0, 0x50, 0x43, 0x31];
  devices[0]?.link?.notify(serviceUUID.toLowerCase(), notifyCharacteristicUUID.toLowerCase(), notice);
  await jest.advanceTimersByTimeAsync(10);
  devices[0]?.restart(3000);
  const reason = { type: 'force-disconnect', payload: { model: 'PC1', time: expect.any(String) } };
  expect(ble.getPeripheral(A.peripheralId)).toMatchObject({ connected: false, disconnectReason: reason });

  await expect(run(ble.connectBySn(A.sn))).resolves.toMatchObject({ disconnectReason: null });
});

it('keeps the scanned signal and advertisement when service discovery returns none', async () => {
  const { ble, radio } = await start([A]);
  await run(ble.connectBySn(A.sn));
  const { advertising } = ble.getPeripheral(A.peripheralId) ?? {};
  const discover = radio.retrieveServices.bind(radio);
  jest.spyOn(radio, 'retrieveServices').mockImplementation(async (id, serviceUUIDs) => {
    const discovery = await discover(id, serviceUUIDs);
    return { ...discovery, rssi: 0, advertising: { isConnectable: true } };
  });
  await run(ble.getServices(A.peripheralId));
  expect(ble.getPeripheral(A.peripheralId)).toMatchObject({ rssi: A.rssi, signal: 3, advertising });
});

it('stores the measured signal in the record', async () => {
  const { ble, devices } = await start([A]);
  await run(ble.connectBySn(A.sn));
  Object.assign(devices[0] ?? {}, { rssi: -75 });
  await expect(run(ble.getSignal(A.peripheralId))).resolves.toBe(2);
  expect(ble.getCurrentConnectedPeripheral()).toMatchObject({ rssi: -75, signal: 2 });
  devices[0]?.link?.drop();
  await expect(ble.getSignal(A.peripheralId)).rejects.toMatchObject({ name: 'NOT_CONNECTED_PERIPHERAL' });
});
