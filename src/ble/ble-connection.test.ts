import { createFleet, createFleetDevice } from '@dev/devices/fleet';
import { FLEET_IDENTITIES, type FleetIdentity } from '@dev/devices/fleet-identities';
import { SimulatedRadio } from '@dev/devices/radio';
import { BleError } from './ble-error';
import { createBleStack, run } from './ble-stack.fixture';

jest.useFakeTimers();
afterEach(() => jest.clearAllTimers());

const identityOf = (index: number) => FLEET_IDENTITIES[index] as FleetIdentity;
const A = identityOf(0);
const B = identityOf(1);

async function start(identities?: FleetIdentity[]) {
  const devices = identities ? identities.map(createFleetDevice) : createFleet();
  const radio = new SimulatedRadio(devices);
  const stack = createBleStack(radio);
  await stack.ble.init();
  const faultsOf = ({ peripheralId }: FleetIdentity) => {
    const device = devices.find(({ id }) => id === peripheralId);
    if (!device) throw new Error(`No device ${peripheralId}`);
    return device.faults;
  };
  return { ...stack, radio, devices, faultsOf };
}

/** Lets a scan see everything around. */
async function discover({ ble }: Awaited<ReturnType<typeof start>>) {
  await ble.scan([], 1);
  await jest.advanceTimersByTimeAsync(1000);
}

it('counts as not authorized when the user refuses at its first start', async () => {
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

describe('a scan', () => {
  it('lists the maker’s devices only, the nearest first', async () => {
    const stack = await start();
    await discover(stack);
    const names = stack.ble.getAllScannedPeripherals().map(({ name }) => name);
    expect(names).toHaveLength(FLEET_IDENTITIES.length);
    expect(names).not.toContain('Headphones');
    expect(stack.ble.isScanning).toBe(false);
  });

  it('is refused at once while Bluetooth is off or on its way', async () => {
    const { ble, radio } = await start();
    radio.setState('turning_on');
    await expect(ble.scan()).rejects.toMatchObject({ name: 'BLE_NOT_ENABLED' });
    radio.setState('unauthorized');
    await expect(ble.scan()).rejects.toMatchObject({ name: 'PERMISSION_NOT_GRANTED' });
  });
});

describe('connecting by serial number', () => {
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

  it('tells that the device is not there, after the passes asked for', async () => {
    const { ble, radio } = await start([A]);
    const scan = jest.spyOn(radio, 'scan');
    const missing = { name: 'PERIPHERAL_NOT_FOUND', cause: `Device with SN ${B.sn} not found` };
    await expect(run(ble.connectBySn(B.sn, { maxRetries: 0 }))).rejects.toMatchObject(missing);
    expect(scan).toHaveBeenCalledTimes(1);
    await expect(run(ble.connectBySn(B.sn))).rejects.toMatchObject(missing);
    expect(scan).toHaveBeenCalledTimes(4);
  });

  it('waits for a start under way, and scans no more once it is too late', async () => {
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

  it('tries again when the device refuses', async () => {
    const { ble, faultsOf } = await start();
    faultsOf(A).refuseConnects = 2;
    await expect(run(ble.connectBySn(A.sn))).resolves.toMatchObject({ connected: true });
  });

  it.each([
    ['the scan', 50],
    ['the connection', 130],
  ])('can be aborted during %s, and leaves no connection', async (_, afterMs) => {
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

  it('works right after a stop that was not waited for', async () => {
    const { ble, faultsOf } = await start();
    faultsOf(A).ignoreConnects = true;
    const first = ble.connectBySn(A.sn);
    first.catch(() => {});
    await jest.advanceTimersByTimeAsync(2000);
    faultsOf(A).ignoreConnects = false;

    const stopped = ble.stopConnectBySn();
    const second = ble.connectBySn(A.sn);
    await expect(run(second)).resolves.toMatchObject({ id: A.peripheralId, connected: true });
    await run(stopped);
    await expect(run(first)).rejects.toThrow('RETRY_ABORTED');
    expect(ble.getCurrentConnectedPeripheral()?.connected).toBe(true);
  });
});

describe('connecting by id', () => {
  it('shares one attempt among all who ask', async () => {
    const stack = await start();
    await discover(stack);
    const connect = jest.spyOn(stack.radio, 'connect');
    await run(Promise.all([stack.ble.connect(A.peripheralId), stack.ble.connect(A.peripheralId)]));
    expect(connect).toHaveBeenCalledTimes(1);
  });

  it('makes three attempts of 10 s, 500 ms apart', async () => {
    const stack = await start();
    await discover(stack);
    stack.faultsOf(A).ignoreConnects = true;
    const connect = jest.spyOn(stack.radio, 'connect');
    const startedAt = Date.now();
    await expect(run(stack.ble.connect(A.peripheralId))).rejects.toThrow('connect timeout');
    expect(connect).toHaveBeenCalledTimes(3);
    expect(Date.now() - startedAt).toBe(31_000);
  });

  it('is cancelled for everybody, those included who join meanwhile', async () => {
    const stack = await start();
    await discover(stack);
    stack.faultsOf(A).ignoreConnects = true;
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

describe('a disconnection', () => {
  it('is told to the listeners, unless it was made silently', async () => {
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

  it('makes room for the other device that is connected', async () => {
    const { ble, devices } = await start([A, B]);
    await run(ble.connectBySn(A.sn));
    await run(ble.getServices(A.peripheralId));
    await run(ble.connectBySn(B.sn));
    devices[1]?.link?.drop();
    expect(ble.getCurrentConnectedPeripheral()).toBeNull();
    await jest.advanceTimersByTimeAsync(0);
    expect([ble.getCurrentConnectedPeripheral()?.id, ble.bleState]).toEqual([A.peripheralId, 'connected']);
    devices[0]?.link?.drop();
    await jest.advanceTimersByTimeAsync(0);
    expect([ble.getCurrentConnectedPeripheral(), ble.bleState]).toEqual([null, 'disconnect']);
  });

  it('ends even when the phone never reports it', async () => {
    const stack = await start();
    const { ble, faultsOf, radio } = stack;
    await discover(stack);
    Object.assign(faultsOf(A), { hideDisconnects: true, ignoreConnects: true });
    await expect(run(ble.connect(A.peripheralId, false))).rejects.toThrow('connect timeout');

    faultsOf(A).ignoreConnects = false;
    await run(ble.connect(A.peripheralId, false));
    await run(ble.disconnect(A.peripheralId));
    expect(ble.getPeripheral(A.peripheralId)?.connected).toBe(false);
    expect(radio.events.listenerCount).toBe(6);
  });

  it('reaches the record in use when Bluetooth goes off, also after new advertisements', async () => {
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

it('drops a connection that nobody asked for', async () => {
  const { radio } = await start();
  await run(radio.connect(A.peripheralId));
  await jest.advanceTimersByTimeAsync(0);
  await expect(radio.getConnectedPeripherals([])).resolves.toEqual([]);
});

it('lets only one device be spoken to at a time', async () => {
  const { ble, radio } = await start([A, B]);
  await run(ble.connectBySn(A.sn));
  await run(ble.connectBySn(B.sn));
  await run(ble.beforeSend(A.peripheralId));
  const connected = await radio.getConnectedPeripherals([]);
  expect(connected.map(({ id }) => id)).toEqual([A.peripheralId]);
});

it('remembers why a device cut the connection, until it is connected again', async () => {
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

it('keeps what a scan told of a device when the phone has forgotten it', async () => {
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

it('reads the signal into the record', async () => {
  const { ble, devices } = await start([A]);
  await run(ble.connectBySn(A.sn));
  Object.assign(devices[0] ?? {}, { rssi: -75 });
  await expect(run(ble.getSignal(A.peripheralId))).resolves.toBe(2);
  expect(ble.getCurrentConnectedPeripheral()).toMatchObject({ rssi: -75, signal: 2 });
});
