import { createFakeDevice, FULL_READ, FULL_REPLY } from '../fake-device.fixture';

const KEY = 'device-resource-context:P1:1000';

/** Creates a device whose full reads stay pending until the test settles them. */
function createSlowDevice() {
  const pending: PromiseWithResolvers<string>[] = [];
  const device = createFakeDevice((request) => {
    if (request !== FULL_READ) return undefined;
    const reply = Promise.withResolvers<string>();
    pending.push(reply);
    return reply.promise;
  });
  return { ...device, pending };
}

const settle = () => new Promise(setImmediate);

test('actions that start together share one full read and run after it', async () => {
  const { deviceManager, pending, requests } = createSlowDevice();
  const actions = Promise.all([deviceManager.reloadWiFi(), deviceManager.refreshScreen()]);
  await settle();
  expect(requests).toEqual([FULL_READ]);
  pending[0]?.resolve(FULL_REPLY);
  await actions;
  expect(requests).toEqual([FULL_READ, 'C8', 'C9']);
});

test('repeats the full read once when the connection is lost, and rejects when it is lost again', async () => {
  const { actionApi, countReads, deviceManager, events, peripheral, pending } = createSlowDevice();
  const loseLinkDuringRead = async (index: number) => {
    await settle();
    events.emit('disconnect', peripheral);
    pending[index]?.resolve(FULL_REPLY);
  };
  const actions = Promise.all([deviceManager.reloadWiFi(), deviceManager.refreshScreen()]);
  await loseLinkDuringRead(0);
  await settle();
  pending[1]?.resolve(FULL_REPLY);
  await actions;
  expect(countReads()).toBe(2);

  events.emit('disconnect', peripheral);
  const unlucky = deviceManager.reloadWiFi();
  await loseLinkDuringRead(2);
  await loseLinkDuringRead(3);
  await expect(unlucky).rejects.toMatchObject({ name: 'NOT_CONNECTED_PERIPHERAL' });

  const readiness = actionApi.ensureDeviceResourceContextReady();
  await loseLinkDuringRead(4);
  await expect(readiness).rejects.toThrow(`action readiness invalidated before completion: ${KEY}`);
});

test('reads a device again when another one has been read since', async () => {
  const { countReads, deviceManager } = createFakeDevice();
  await deviceManager.read('P1');
  await deviceManager.read('P2');
  await deviceManager.reloadLoRaWAN('P2');
  expect(countReads()).toBe(2);
  await deviceManager.reloadLoRaWAN('P1');
  await deviceManager.reloadLoRaWAN('P2');
  expect(countReads()).toBe(4);
});

test('a failed read rejects all waiting actions, and leaves no state behind', async () => {
  const { actionApi, deviceManager, pending } = createSlowDevice();
  const actions = [deviceManager.reloadWiFi(), deviceManager.refreshScreen()];
  await settle();
  pending[0]?.reject(new Error('link lost'));
  for (const action of actions) await expect(action).rejects.toThrow('link lost');
  expect(actionApi.actionReadinessManager.stateMap.size).toBe(0);
});

test('an explicit read replaces the initial one, which is repeated if the explicit one has failed', async () => {
  const { countReads, deviceManager, link } = createFakeDevice();
  await deviceManager.read();
  await deviceManager.reloadWiFi();
  expect(countReads()).toBe(1);

  link.answer = () => Promise.reject(new Error('no answer'));
  // The failed read must not cause an unhandled rejection as well.
  await expect(deviceManager.read()).rejects.toThrow('no answer');
  link.answer = () => undefined;
  await deviceManager.reloadWiFi();
  expect(countReads()).toBe(3);
});

test('reads the device again after its restart or when Bluetooth goes off, but not after a refused reset', async () => {
  const { countReads, deviceManager, events, link } = createFakeDevice();
  await deviceManager.restart();
  await deviceManager.restart();
  expect(countReads()).toBe(2);
  link.answer = (request) => (request === 'CB' ? 'EF 51 CB' : undefined);
  await expect(deviceManager.reset()).rejects.toMatchObject({ name: 'COMMAND_RESPONSE_ERROR' });
  await deviceManager.reloadWiFi();
  expect(countReads()).toBe(3);
  events.emit('stateChange', 'on');
  await deviceManager.reloadWiFi();
  expect(countReads()).toBe(3);
  events.emit('stateChange', 'turning_off');
  await deviceManager.reloadWiFi();
  expect(countReads()).toBe(4);
});

test('the readiness key contains the peripheral id and the time of the connection', async () => {
  const { actionApi, countReads, link, peripheral } = createFakeDevice();
  const keyOf = (id: string) => actionApi.getDeviceResourceContextReadinessKey(id);
  expect(keyOf('P1')).toBe(KEY);
  peripheral.connectedTime = 0;
  expect(keyOf('P1')).toBe('device-resource-context:P1:0');
  peripheral.connectedTime = null;
  expect(keyOf('P1')).toBe('device-resource-context:P1:unknown');
  expect(keyOf('P2')).toBe('device-resource-context:P2:unknown');

  // An empty id does not default to the connected peripheral.
  await actionApi.ensureDeviceResourceContextReady('');
  link.current = null;
  await actionApi.ensureDeviceResourceContextReady();
  expect(countReads()).toBe(0);
});
