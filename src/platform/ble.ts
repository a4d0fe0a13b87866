import { Platform } from 'react-native';
import BleLibrary, { BleScanMode, ConnectionPriority } from 'react-native-ble-manager';
import type { BleRadio, RadioState, Subscription } from './ble-radio';
import { RadioEventHub } from './radio-event-hub';

/** From this Android version on, the phone asks for the largest MTU and takes one request per link. */
const ONE_MTU_REQUEST_SINCE = 34;

/** Before both sides agree on more, a packet holds 23 bytes, 3 of them headers. */
const DEFAULT_MTU = 23;
const PACKET_HEADER_BYTES = 3;

interface Link {
  /** The packet size agreed on, once it was asked for. */
  mtu?: number;
}

/**
 * The connections that are ours, by peripheral. The phone's own list holds those of other apps too, and
 * those that were cut a moment ago: for neither would a disconnection be reported.
 */
const links = new Map<string, Link>();

const events = new RadioEventHub();
let isListening = false;

/**
 * Listens to the library once, for everybody and for good. It would call several listeners one by one, the
 * latest first, with other work in between: whoever waits for an event would go on before the records are
 * up to date.
 */
function listen(): void {
  if (isListening) return;
  isListening = true;
  BleLibrary.onDidUpdateState(({ state }) => events.emit('DidUpdateState', { state: state as RadioState }));
  BleLibrary.onDiscoverPeripheral((record) => events.emit('DiscoverPeripheral', record));
  BleLibrary.onConnectPeripheral((connection) => {
    links.set(connection.peripheral, {});
    events.emit('ConnectPeripheral', connection);
  });
  BleLibrary.onDisconnectPeripheral((disconnection) => {
    links.delete(disconnection.peripheral);
    events.emit('DisconnectPeripheral', disconnection);
  });
  BleLibrary.onStopScan((end) => events.emit('StopScan', end));
  BleLibrary.onDidUpdateValueForCharacteristic((update) =>
    events.emit('DidUpdateValueForCharacteristic', update),
  );
}

/** When a link is lost, the library forgets what still waits for its turn, and never answers it. */
async function untilLost<T>(id: string, operation: Promise<T>): Promise<T> {
  let subscription: Subscription | undefined;
  const lost = new Promise<never>((_, reject) => {
    subscription = events.on('DisconnectPeripheral', ({ peripheral }) => {
      if (peripheral === id) reject('Device disconnected');
    });
  });
  try {
    return await Promise.race([operation, lost]);
  } finally {
    subscription?.remove();
  }
}

/** A piece that is longer than a packet would be cut off on its way, without a failure. */
function pieceSize(id: string, maxByteSize: number): number {
  return Math.min(maxByteSize, (links.get(id)?.mtu ?? DEFAULT_MTU) - PACKET_HEADER_BYTES);
}

function asksOnlyOnce(): boolean {
  return Platform.OS === 'android' && Number(Platform.Version) >= ONE_MTU_REQUEST_SINCE;
}

/** The phone's Bluetooth. What is peculiar to the library behind it stays in this file. */
export const bleRadio: BleRadio = {
  start: async () => {
    listen();
    // A second start would register the library's receivers twice and orphan a running scan.
    if (!(await BleLibrary.isStarted())) await BleLibrary.start({ showAlert: true });
  },
  checkState: async () => {
    await BleLibrary.checkState();
  },
  enableBluetooth: () => BleLibrary.enableBluetooth(),
  scan: async (serviceUUIDs, seconds) => {
    // Before its start the library answers neither a scan nor its stop.
    if (!(await BleLibrary.isStarted())) throw 'Bluetooth is not started';
    // Somebody is waiting: the library's default listens for a tenth of the time only.
    await BleLibrary.scan({ serviceUUIDs, seconds, scanMode: BleScanMode.LowLatency });
  },
  stopScan: async () => {
    if (await BleLibrary.isStarted()) await BleLibrary.stopScan();
  },
  connect: (id) => BleLibrary.connect(id),
  disconnect: async (id, force) => {
    try {
      await BleLibrary.disconnect(id, force);
    } catch (reason) {
      // Nothing to disconnect: the library forgets who is not connected.
      if (reason !== 'Peripheral not found') throw reason;
    }
  },
  isPeripheralConnected: async (id) => links.has(id),
  getConnectedPeripherals: async (serviceUUIDs) => {
    // Before the first connection the user may not have permitted to ask: the app would crash.
    if (links.size === 0) return [];
    const connected = await BleLibrary.getConnectedPeripherals(serviceUUIDs);
    return connected.filter(({ id }) => links.has(id));
  },
  retrieveServices: (id, serviceUUIDs) => untilLost(id, BleLibrary.retrieveServices(id, serviceUUIDs)),
  requestMtu: async (id, mtu) => {
    const link = links.get(id);
    if (link?.mtu && asksOnlyOnce()) return link.mtu;
    const agreed = await untilLost(id, BleLibrary.requestMTU(id, mtu));
    if (link) link.mtu = agreed;
    return agreed;
  },
  requestBalancedPriority: async (id) => {
    await untilLost(id, BleLibrary.requestConnectionPriority(id, ConnectionPriority.balanced));
  },
  refreshCache: async (id) => {
    await untilLost(id, BleLibrary.refreshCache(id));
  },
  startNotification: (id, service, characteristic) =>
    untilLost(id, BleLibrary.startNotification(id, service, characteristic)),
  stopNotification: (id, service, characteristic) =>
    untilLost(id, BleLibrary.stopNotification(id, service, characteristic)),
  read: (id, service, characteristic) => untilLost(id, BleLibrary.read(id, service, characteristic)),
  write: (id, service, characteristic, data, maxByteSize) =>
    untilLost(id, BleLibrary.write(id, service, characteristic, data, pieceSize(id, maxByteSize))),
  // Resolves when the data is queued, not when it is sent.
  writeWithoutResponse: async (id, service, characteristic, data, maxByteSize) => {
    const size = pieceSize(id, maxByteSize);
    // The library would sleep after each piece, and the whole screen with it: it does so on the UI thread.
    const sleepMs = 0;
    await untilLost(id, BleLibrary.writeWithoutResponse(id, service, characteristic, data, size, sleepMs));
  },
  readRSSI: (id) => untilLost(id, BleLibrary.readRSSI(id)),
  createBond: (id, pinCode) => BleLibrary.createBond(id, pinCode),
  removeBond: (id) => BleLibrary.removeBond(id),
  getBondedPeripherals: () => BleLibrary.getBondedPeripherals(),
  on: (event, handler) => events.on(event, handler),
};
