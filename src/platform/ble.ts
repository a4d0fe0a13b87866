import { Platform } from 'react-native';
import BleManager, { BleScanMode, ConnectionPriority } from 'react-native-ble-manager';
import type { BleRadio, RadioEvent, RadioEvents, RadioState, Subscription } from './ble-radio';

/** From this Android version on, the phone asks for the largest MTU and takes one request per link. */
const ONE_MTU_REQUEST_SINCE = 34;

/** Before both sides agree on more, a packet holds 23 bytes, 3 of them headers. */
const DEFAULT_MTU = 23;
const PACKET_HEADER_BYTES = 3;

/** The packet size agreed on, by peripheral, for as long as its connection lasts. */
const agreedMtus = new Map<string, number>();

/** A piece that is longer than a packet would be cut off on its way, without a failure. */
function pieceSize(id: string, maxByteSize: number): number {
  return Math.min(maxByteSize, (agreedMtus.get(id) ?? DEFAULT_MTU) - PACKET_HEADER_BYTES);
}

function asksOnlyOnce(): boolean {
  return Platform.OS === 'android' && Number(Platform.Version) >= ONE_MTU_REQUEST_SINCE;
}

const subscribe: { [E in RadioEvent]: (handler: (payload: RadioEvents[E]) => void) => Subscription } = {
  DidUpdateState: (handler) =>
    BleManager.onDidUpdateState(({ state }) => handler({ state: state as RadioState })),
  DiscoverPeripheral: (handler) => BleManager.onDiscoverPeripheral(handler),
  ConnectPeripheral: (handler) => BleManager.onConnectPeripheral(handler),
  DisconnectPeripheral: (handler) => BleManager.onDisconnectPeripheral(handler),
  StopScan: (handler) => BleManager.onStopScan(handler),
  DidUpdateValueForCharacteristic: (handler) => BleManager.onDidUpdateValueForCharacteristic(handler),
};

/** The phone's Bluetooth. What is peculiar to the library behind it stays in this file. */
export const bleRadio: BleRadio = {
  // A second start would register the library's receivers twice and orphan a running scan.
  start: async () => {
    if (!(await BleManager.isStarted())) await BleManager.start({ showAlert: true });
  },
  checkState: async () => {
    await BleManager.checkState();
  },
  enableBluetooth: () => BleManager.enableBluetooth(),
  scan: async (serviceUUIDs, seconds) => {
    // Before its start the library answers neither a scan nor its stop.
    if (!(await BleManager.isStarted())) throw 'Bluetooth is not started';
    // Somebody is waiting: the library's default listens for a tenth of the time only.
    await BleManager.scan({ serviceUUIDs, seconds, scanMode: BleScanMode.LowLatency });
  },
  stopScan: async () => {
    if (await BleManager.isStarted()) await BleManager.stopScan();
  },
  connect: async (id) => {
    if (!(await BleManager.isPeripheralConnected(id))) agreedMtus.delete(id);
    await BleManager.connect(id);
  },
  disconnect: (id, force) => BleManager.disconnect(id, force),
  isPeripheralConnected: (id) => BleManager.isPeripheralConnected(id),
  getConnectedPeripherals: (serviceUUIDs) => BleManager.getConnectedPeripherals(serviceUUIDs),
  retrieveServices: (id, serviceUUIDs) => BleManager.retrieveServices(id, serviceUUIDs),
  requestMtu: async (id, mtu) => {
    const known = agreedMtus.get(id);
    if (known && asksOnlyOnce()) return known;
    const agreed = await BleManager.requestMTU(id, mtu);
    agreedMtus.set(id, agreed);
    return agreed;
  },
  requestBalancedPriority: async (id) => {
    await BleManager.requestConnectionPriority(id, ConnectionPriority.balanced);
  },
  refreshCache: async (id) => {
    await BleManager.refreshCache(id);
  },
  startNotification: (id, service, characteristic) =>
    BleManager.startNotification(id, service, characteristic),
  stopNotification: (id, service, characteristic) => BleManager.stopNotification(id, service, characteristic),
  read: (id, service, characteristic) => BleManager.read(id, service, characteristic),
  write: (id, service, characteristic, data, maxByteSize) =>
    BleManager.write(id, service, characteristic, data, pieceSize(id, maxByteSize)),
  // Resolves when the data is queued, not when it is sent.
  writeWithoutResponse: (id, service, characteristic, data, maxByteSize) =>
    BleManager.writeWithoutResponse(id, service, characteristic, data, pieceSize(id, maxByteSize)),
  readRSSI: (id) => BleManager.readRSSI(id),
  createBond: (id, pinCode) => BleManager.createBond(id, pinCode),
  removeBond: (id) => BleManager.removeBond(id),
  getBondedPeripherals: () => BleManager.getBondedPeripherals(),
  on: (event, handler) => subscribe[event](handler),
};
