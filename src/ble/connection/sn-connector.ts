import { RETRY_ABORTED } from '@/core/helpers/constants';
import type { ChildLogger } from '@/core/log/create-logger';
import { throwIfAborted } from '@/core/timing/cancellation';
import { retry } from '@/core/timing/retry';
import { BleError, isBleUnavailableError } from '../ble-error';
import { type BlePeripheral, matchesPeripheralSn } from '../ble-peripheral';
import type { BlePeripheralManager } from '../ble-peripheral-manager';
import type { BleConnectionManager } from './ble-connection-manager';
import type { BleScanManager } from './ble-scan-manager';

export type ConnectBySnStage = 'scanning' | 'found' | 'connecting' | 'connected';

export interface ConnectBySnOptions {
  scanTimeout?: number;
  maxRetries?: number;
  retryInterval?: number;
  onProgress?: (stage: ConnectBySnStage) => void;
  signal?: AbortSignal;
}

type Connections = Pick<
  BleConnectionManager,
  'connect' | 'stopConnect' | 'disconnectOthers' | 'disconnectAbortedConnection' | 'getLinkedPeripherals'
>;

/** Finds a device by its serial number and connects to it, with retries. */
export class SnConnector {
  private readonly connectBySnAbortControllers = new Set<AbortController>();
  /** Resolves when earlier `stop` calls have ended. `connect` waits for them: they would also stop its scan. */
  private stopping: Promise<unknown> = Promise.resolve();

  constructor(
    private readonly connections: Connections,
    private readonly scan: BleScanManager,
    private readonly peripherals: BlePeripheralManager,
    private readonly logger: ChildLogger,
  ) {}

  async connect(sn: string, options: ConnectBySnOptions = {}): Promise<BlePeripheral> {
    const { maxRetries = 2, retryInterval = 1000, signal } = options;
    const own = new AbortController();
    const onAbort = () => {
      own.abort();
      this.logger.debug('connectBySn received abort signal, stop scan/connect');
      this.stop().catch((error) => this.logger.warn('stop after abort signal failed', error));
    };
    this.connectBySnAbortControllers.add(own);
    if (signal?.aborted) own.abort();
    else signal?.addEventListener('abort', onAbort, { once: true });
    try {
      await this.stopping;
      return await retry({
        fn: () => this.runPass(sn, options, own.signal),
        maxRetries,
        retryInterval,
        tag: 'connectBySn',
        isFinal: isBleUnavailableError,
        signal: own.signal,
      });
    } finally {
      signal?.removeEventListener('abort', onAbort);
      this.connectBySnAbortControllers.delete(own);
    }
  }

  stop(): Promise<void> {
    for (const controller of this.connectBySnAbortControllers) controller.abort();
    const stopped = this.stopAll();
    this.stopping = Promise.allSettled([this.stopping, stopped]);
    return stopped;
  }

  private async stopAll(): Promise<void> {
    // Stop both before awaiting, so that a scan or connection that starts in the meantime isn't stopped.
    const stops = [this.scan.stopScan(), this.connections.stopConnect()];
    await Promise.allSettled(stops);
    await Promise.all(stops);
  }

  private async runPass(
    sn: string,
    { scanTimeout = 10_000, onProgress }: ConnectBySnOptions,
    signal: AbortSignal,
  ): Promise<BlePeripheral> {
    throwIfAborted(signal, RETRY_ABORTED);
    onProgress?.('scanning');
    const found = (await this.findLinked(sn)) ?? (await this.scan.scanForDeviceBySn(sn, scanTimeout, signal));
    throwIfAborted(signal, RETRY_ABORTED);
    if (!found) return BleError.throw('PERIPHERAL_NOT_FOUND', `Device with SN ${sn} not found`);
    onProgress?.('found');
    onProgress?.('connecting');
    try {
      await this.connections.connect(found.id, false, undefined, false);
      if (!signal.aborted) await this.connections.disconnectOthers(found.id);
    } catch (error) {
      throwIfAborted(signal, RETRY_ABORTED);
      throw error;
    }
    if (signal.aborted) {
      await this.connections.disconnectAbortedConnection(found.id);
      throw new Error(RETRY_ABORTED);
    }
    onProgress?.('connected');
    // Advertisements received in the meantime have replaced the record that the scan found.
    return this.peripherals.getPeripheral(found.id) ?? found;
  }

  /** Connected devices don't advertise, so a scan wouldn't find them. */
  private async findLinked(sn: string): Promise<BlePeripheral | undefined> {
    const linked = await this.connections.getLinkedPeripherals();
    return linked.find((peripheral) => matchesPeripheralSn(peripheral, sn));
  }
}
