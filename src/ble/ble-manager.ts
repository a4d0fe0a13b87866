import type { ChildLogger, RootLogger } from '@/core/log/create-logger';
import { isTransferCancelledError } from '@/core/timing/cancellation';
import { errorText } from '@/domain/errors/error-text';
import type { BleAdapterManager } from './adapter/ble-adapter-manager';
import type { BleAdapterState, BleStateManager } from './adapter/ble-state-manager';
import type { BleConfig, BleConfigSource } from './ble-config';
import { BleError } from './ble-error';
import { BleEvent } from './ble-event';
import type { BleEventManager } from './ble-event-manager';
import type { BlePeripheralManager } from './ble-peripheral-manager';
import type { BleConnectionManager } from './connection/ble-connection-manager';
import type { BleScanManager } from './connection/ble-scan-manager';
import type { BleDataManager } from './exchange/ble-data-manager';
import { toBleError } from './to-ble-error';

interface BleManagers {
  state: BleStateManager;
  peripheral: BlePeripheralManager;
  scan: BleScanManager;
  connection: BleConnectionManager;
  data: BleDataManager;
  event: BleEventManager;
  adapter: BleAdapterManager;
}

interface BleManagerParts {
  managers: BleManagers;
  context: BleConfigSource;
  logger: RootLogger;
}

const READY_STATES: readonly (string | null)[] = ['on', 'connected', 'disconnect'];

/** Facade of the Bluetooth layer. Has no state of its own: every operation is delegated to a manager. */
export class BleManager {
  readonly scan: BleScanManager['scan'];
  readonly stopScan: BleScanManager['stopScan'];
  readonly checkPeripheralInCache: BleScanManager['checkPeripheralInCache'];

  readonly connect: BleConnectionManager['connect'];
  readonly disconnect: BleConnectionManager['disconnect'];
  readonly disconnectOthers: BleConnectionManager['disconnectOthers'];
  readonly stopConnect: BleConnectionManager['stopConnect'];
  readonly connectBySn: BleConnectionManager['connectBySn'];
  readonly stopConnectBySn: BleConnectionManager['stopConnectBySn'];
  readonly getConnectedPeripherals: BleConnectionManager['getConnectedPeripherals'];
  readonly bondPeripheral: BleConnectionManager['bondPeripheral'];
  readonly unbondPeripheral: BleConnectionManager['unbondPeripheral'];

  readonly getPeripheral: BlePeripheralManager['getPeripheral'];
  readonly setPeripheral: BlePeripheralManager['setPeripheral'];
  readonly getAllPeripherals: BlePeripheralManager['getAllPeripherals'];
  readonly getAllScannedPeripherals: BlePeripheralManager['getAllScannedPeripherals'];
  readonly getCurrentConnectedPeripheral: BlePeripheralManager['getCurrentConnectedPeripheral'];
  readonly setCurrentConnectedPeripheral: BlePeripheralManager['setCurrentConnectedPeripheral'];

  readonly beforeSend: BleDataManager['beforeSend'];
  readonly send: BleDataManager['send'];
  readonly sendWithoutResponse: BleDataManager['sendWithoutResponse'];
  readonly afterSend: BleDataManager['afterSend'];
  readonly receive: BleDataManager['receive'];
  readonly transferFile: BleDataManager['transferFile'];
  readonly getServices: BleDataManager['getServices'];
  readonly read: BleDataManager['read'];
  readonly write: BleDataManager['write'];
  readonly writeWithoutResponse: BleDataManager['writeWithoutResponse'];
  readonly startNotification: BleDataManager['startNotification'];
  readonly stopNotification: BleDataManager['stopNotification'];
  readonly refreshCache: BleDataManager['refreshCache'];
  readonly getSignal: BleDataManager['getSignal'];
  readonly readRSSI: BleDataManager['readRSSI'];

  readonly on: BleEventManager['on'];
  readonly off: BleEventManager['off'];
  readonly emit: BleEventManager['emit'];
  readonly addEmitInterceptor: BleEventManager['addEmitInterceptor'];
  readonly addEmitInterceptorOnce: BleEventManager['addEmitInterceptorOnce'];
  readonly removeEmitInterceptor: BleEventManager['removeEmitInterceptor'];

  private readonly managers: BleManagers;
  private readonly context: BleConfigSource;
  private readonly logger: ChildLogger;

  constructor({ managers, context, logger }: BleManagerParts) {
    this.managers = managers;
    this.context = context;
    this.logger = logger.extend('BleManager');

    const { scan, connection, peripheral, data, event } = managers;
    this.scan = scan.scan.bind(scan);
    this.stopScan = scan.stopScan.bind(scan);
    this.checkPeripheralInCache = scan.checkPeripheralInCache.bind(scan);

    this.connect = connection.connect.bind(connection);
    this.disconnect = (id, ...options) => {
      event.emit(BleEvent.release, (one) => one === id);
      return connection.disconnect(id, ...options);
    };
    this.disconnectOthers = connection.disconnectOthers.bind(connection);
    this.stopConnect = connection.stopConnect.bind(connection);
    this.connectBySn = connection.connectBySn.bind(connection);
    this.stopConnectBySn = connection.stopConnectBySn.bind(connection);
    this.getConnectedPeripherals = connection.getConnectedPeripherals.bind(connection);
    this.bondPeripheral = connection.bondPeripheral.bind(connection);
    this.unbondPeripheral = connection.unbondPeripheral.bind(connection);

    this.getPeripheral = peripheral.getPeripheral.bind(peripheral);
    this.setPeripheral = peripheral.setPeripheral.bind(peripheral);
    this.getAllPeripherals = peripheral.getAllPeripherals.bind(peripheral);
    this.getAllScannedPeripherals = peripheral.getAllScannedPeripherals.bind(peripheral);
    this.getCurrentConnectedPeripheral = peripheral.getCurrentConnectedPeripheral.bind(peripheral);
    this.setCurrentConnectedPeripheral = peripheral.setCurrentConnectedPeripheral.bind(peripheral);

    this.beforeSend = (...args) => this.explain(data.beforeSend(...args));
    this.send = (...args) => this.explain(data.send(...args));
    this.sendWithoutResponse = (...args) => this.explain(data.sendWithoutResponse(...args));
    this.afterSend = data.afterSend.bind(data);
    this.receive = (...args) => this.explain(data.receive(...args));
    this.transferFile = (options) => this.explain(data.transferFile(options), options.signal);
    this.getServices = data.getServices.bind(data);
    this.read = data.read.bind(data);
    this.write = data.write.bind(data);
    this.writeWithoutResponse = data.writeWithoutResponse.bind(data);
    this.startNotification = data.startNotification.bind(data);
    this.stopNotification = data.stopNotification.bind(data);
    this.refreshCache = data.refreshCache.bind(data);
    this.getSignal = (id) => this.explain(data.getSignal(id));
    this.readRSSI = (id) => this.explain(data.readRSSI(id));

    this.on = event.on.bind(event);
    this.off = event.off.bind(event);
    this.emit = event.emit.bind(event);
    this.addEmitInterceptor = event.addEmitInterceptor.bind(event);
    this.addEmitInterceptorOnce = event.addEmitInterceptorOnce.bind(event);
    this.removeEmitInterceptor = event.removeEmitInterceptor.bind(event);
  }

  /**
   * Screens show the message of an error, so it has to be translated. A cancellation that `signal` didn't cause comes
   * from another operation, so it's reported as a lost connection.
   */
  private async explain<T>(operation: Promise<T>, signal?: AbortSignal): Promise<T> {
    try {
      return await operation;
    } catch (error) {
      if (isTransferCancelledError(error) && !signal?.aborted) {
        BleError.throw('NOT_CONNECTED_PERIPHERAL', error);
      }
      const isTimeout = /timeout/.test(errorText(error));
      throw toBleError(error, isTimeout ? 'TIMEOUT' : 'NOT_CONNECTED_PERIPHERAL', this.bleState);
    }
  }

  get config(): BleConfig {
    return this.context.getConfig().ble;
  }

  get bleState(): BleAdapterState {
    return this.managers.state.bleState;
  }

  get isScanning(): boolean {
    return this.managers.state.isScanning;
  }

  get isBleReady(): boolean {
    return this.checkIsBleReady(this.bleState);
  }

  checkIsBleReady(state: string | null): boolean {
    return READY_STATES.includes(state);
  }

  /** Resolves with the current Bluetooth state. */
  async init(): Promise<BleAdapterState> {
    await this.managers.adapter.init();
    this.logger.debug('initialized', this.bleState);
    return this.bleState;
  }

  destroy(): void {
    this.managers.adapter.destroy();
  }

  enableBluetooth(): Promise<void> {
    return this.managers.state.enableBluetooth();
  }
}
