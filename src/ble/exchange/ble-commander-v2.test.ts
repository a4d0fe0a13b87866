import { writeFrame } from '@dev/devices/frames';
import { SimulatedRadio } from '@dev/devices/radio';
import { createBleStack, createLogRecorder, run } from '../ble-stack.fixture';
import { BleCommanderV2 } from './ble-commander-v2';
import { BleProtocolV2 } from './ble-protocol-v2';

jest.useFakeTimers();
afterEach(() => jest.clearAllTimers());

/** Skips connecting. `reply` is called at the last write of a request and sends the device's notifications. */
function createFakeLink(reply: (notify: (value: number[]) => void) => void) {
  const { ble, managers, commander, protocol } = createBleStack(new SimulatedRadio([]));
  const { data, event, peripheral } = managers;
  const record = { id: 'AA', rssi: -50, advertising: {} };
  peripheral.setPeripheral(peripheral.transformPeripheral(record));
  jest.spyOn(ble, 'beforeSend' as never).mockResolvedValue(undefined as never);
  const notify = (value: number[]) => {
    const { serviceUUID: service, characteristicUUID: characteristic } = data.resolveNotifyTarget('AA');
    event.emit('updateCharacteristic', { value, peripheral: 'AA', service, characteristic });
  };
  const sizes: number[] = [];
  jest.spyOn(data, 'writeWithoutResponse').mockImplementation(async (request) => {
    sizes.push(request.data.length);
    if (request.data.length < protocol.chunkSize) reply(notify);
  });
  const send = () =>
    run(commander.send(protocol.encodeFrame(new Array(300).fill(7)), { peripheralId: 'aa' }));
  return { send, sizes };
}

const text = (value: string) => [...value].map((character) => character.charCodeAt(0));
const legacyReply = [0x4d, 0x3c, 0x2b, 0x1a, 0x78, 0x56, 0x34, 0x12, 1, 0];

it('returns the whole reply when it arrives before the app waits for it', async () => {
  const first = writeFrame(text('hello '), { isLast: false });
  const { send, sizes } = createFakeLink((notify) => {
    notify(first.slice(0, 9));
    notify(first.slice(9));
    notify(writeFrame(text('world'), { isLast: true }));
  });
  await expect(send()).resolves.toEqual(text('hello world'));
  expect(sizes).toEqual([240, 68]);
});

it('assembles a frame header that arrives in two notifications', async () => {
  const frame = writeFrame(text('abcdefghijkl'), { isLast: true });
  const { send } = createFakeLink((notify) => {
    notify(frame.slice(0, 7));
    notify(frame.slice(7));
  });
  await expect(send()).resolves.toEqual(text('abcdefghijkl'));
});

it.each([
  ['oldProtocolResponse', legacyReply],
  ['protocolVersionError', legacyReply.slice(0, 9)],
  ['protocolVersionError', [0, 0, 0, 0, 0, 0, 0, 0]],
])('rejects an invalid reply with "%s"', async (reason, reply) => {
  const { send } = createFakeLink((notify) => notify(reply));
  await expect(send()).rejects.toBe(reason);
});

it('rejects when fewer bytes than a header are received, and logs no bytes', async () => {
  const link = {
    beforeSend: async () => {},
    sendWithoutResponse: async () => {},
    send: async () => [],
    receive: async () => [1, 2, 3],
  };
  const { logger, logged } = createLogRecorder();
  const commander = new BleCommanderV2(link, new BleProtocolV2(), logger);
  await expect(commander.send([1])).rejects.toBe('invalidFrameHeaderData');
  expect(logged.filter(Array.isArray)).toEqual([]);
});
