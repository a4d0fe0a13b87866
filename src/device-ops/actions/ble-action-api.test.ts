import { createFakeDevice, FULL_READ, FULL_REPLY } from '../fake-device.fixture';

const KEY = 'device-resource-context:P1:1000';

/** A device whose full read ends when the test says so. */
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

test('a link lost during the first read costs the actions a second read, lost again it fails them', async () => {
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

test('the codec knows the device that was read last: any other one is read again', async () => {
  const { countReads, deviceManager } = createFakeDevice();
  await deviceManager.read('P1');
  await deviceManager.read('P2');
  await deviceManager.reloadLoRaWAN('P2');
  expect(countReads()).toBe(2);
  await deviceManager.reloadLoRaWAN('P1');
  await deviceManager.reloadLoRaWAN('P2');
  expect(countReads()).toBe(4);
});

test('a failed read fails all who wait for it and leaves nothing behind', async () => {
  const { actionApi, deviceManager, pending } = createSlowDevice();
  const actions = [deviceManager.reloadWiFi(), deviceManager.refreshScreen()];
  await settle();
  pending[0]?.reject(new Error('link lost'));
  for (const action of actions) await expect(action).rejects.toThrow('link lost');
  expect(actionApi.actionReadinessManager.stateMap.size).toBe(0);
});

test('a read on a connection that was ready counts in its place, a failed one too', async () => {
  const { countReads, deviceManager, link } = createFakeDevice();
  await deviceManager.read();
  await deviceManager.reloadWiFi();
  expect(countReads()).toBe(1);

  link.answer = () => Promise.reject(new Error('no answer'));
  // Nobody waits for the registered read itself: its failure must not surface as unhandled.
  await expect(deviceManager.read()).rejects.toThrow('no answer');
  link.answer = () => undefined;
  await deviceManager.reloadWiFi();
  expect(countReads()).toBe(3);
});

test('a restart of the device or of Bluetooth calls for another read, a refused restart does not', async () => {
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

test('a connection is named by its peripheral and the time it was made', async () => {
  const { actionApi, countReads, link, peripheral } = createFakeDevice();
  const keyOf = (id: string) => actionApi.getDeviceResourceContextReadinessKey(id);
  expect(keyOf('P1')).toBe(KEY);
  peripheral.connectedTime = 0;
  expect(keyOf('P1')).toBe('device-resource-context:P1:0');
  peripheral.connectedTime = null;
  expect(keyOf('P1')).toBe('device-resource-context:P1:unknown');
  expect(keyOf('P2')).toBe('device-resource-context:P2:unknown');

  // An empty id is an id, that of no peripheral.
  await actionApi.ensureDeviceResourceContextReady('');
  link.current = null;
  await actionApi.ensureDeviceResourceContextReady();
  expect(countReads()).toBe(0);
});
