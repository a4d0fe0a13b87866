import { Platform } from 'react-native';
import BleManager from 'react-native-ble-manager';
import { bleRadio } from './ble';

jest.mock('react-native-ble-manager', () => ({
  __esModule: true,
  default: {
    isPeripheralConnected: jest.fn(async () => false),
    connect: jest.fn(async () => {}),
    requestMTU: jest.fn(async () => 185),
    writeWithoutResponse: jest.fn(async () => {}),
  },
  BleScanMode: {},
  ConnectionPriority: {},
}));

/** The sizes of the pieces that writes were cut into. */
const pieceSizes = () => jest.mocked(BleManager.writeWithoutResponse).mock.calls.map((call) => call[4]);

it('never writes more at once than a packet of this connection holds', async () => {
  const write = () => bleRadio.writeWithoutResponse('id', 'service', 'write', [1], 237);
  await bleRadio.connect('id');
  await write();
  await bleRadio.requestMtu('id', 240);
  await write();
  await bleRadio.connect('id');
  await write();
  expect(pieceSizes()).toEqual([20, 182, 20]);
});

it.each([
  [33, 2],
  [34, 1],
])('asks Android %i for the packet size as often as it listens', async (version, requests) => {
  jest.spyOn(Platform, 'Version', 'get').mockReturnValue(version);
  await bleRadio.connect('other');
  await expect(bleRadio.requestMtu('other', 240)).resolves.toBe(185);
  await expect(bleRadio.requestMtu('other', 240)).resolves.toBe(185);
  expect(BleManager.requestMTU).toHaveBeenCalledTimes(requests);
});
