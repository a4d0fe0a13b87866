import type { ChildLogger, RootLogger } from '@/core/log/create-logger';
import { retry } from '@/core/timing/retry';
import type { BleStateManager } from '../adapter/ble-state-manager';
import type { NativeAdapter } from '../adapter/native-adapter';
import type { BleConfig, BleConfigSource } from '../ble-config';
import { BleError } from '../ble-error';
import { BleEvent } from '../ble-event';
import type { BleEventManager, EmitInterceptor } from '../ble-event-manager';
import type { BlePeripheral } from '../ble-peripheral';
import type { BlePeripheralManager } from '../ble-peripheral-manager';
import type { BleScanManager } from './ble-scan-manager';
import { ConnectionRenewal } from './connection-renewal';
import { PeripheralBonding } from './peripheral-bonding';
import { type ConnectBySnOptions, SnConnector } from './sn-connector';

const CACHE_CHECK_MS = 10_000;

export interface ConnectOptions {
  /** Replaces the native attempt; given the number of the attempt, counted from 0. */
  fn?: (attempt: number) => Promise<unknown>;
  maxRetries?: number;
  retryInterval?: number;
  tag?: string;
}

interface ConnectTask {
  attemptId: number;
  abortController: AbortController;
  phase: 'preparing' | 'connecting' | 'cancelling' | 'settled';
  promise: Promise<void>;
  /** Ends when nothing is left of the attempt. */
  cancellation?: Promise<void>;
}

/** Owns every connection: at most one attempt at a time per peripheral, and none left half open. */
export class BleConnectionManager {
  readonly activeConnectTasks = new Map<string, ConnectTask>();
  private connectAttemptSequence = 0;
  private readonly snConnector: SnConnector;
  private readonly bonding: PeripheralBonding;
  private readonly renewal: ConnectionRenewal;
  private readonly logger: ChildLogger;

  constructor(
    private readonly adapter: NativeAdapter,
    private readonly context: BleConfigSource,
    private readonly state: BleStateManager,
    private readonly peripheral: BlePeripheralManager,
    private readonly event: BleEventManager,
    private readonly scan: BleScanManager,
    logger: RootLogger,
  ) {
    this.logger = logger.extend('BleConnectionManager');
    this.snConnector = new SnConnector(this, scan, peripheral, this.logger);
    this.renewal = new ConnectionRenewal(this, state, peripheral, event);
    this.bonding = new PeripheralBonding(adapter, state, peripheral, this.logger);
  }

  get config(): BleConfig {
    return this.context.getConfig().ble;
  }

  /** Whoever asks for a peripheral that is being connected shares the outcome of that attempt. */
  async connect(
    id: string,
    withRetry = true,
    options: ConnectOptions = {},
    checkCache = true,
  ): Promise<void> {
    if (!id) BleError.throw('PERIPHERAL_NOT_FOUND', 'Peripheral ID is empty');
    const active = this.activeConnectTasks.get(id);
    if (active) {
      this.logger.debug('reuse active connect task', { peripheralId: id, attemptId: active.attemptId });
      return active.promise;
    }
    this.connectAttemptSequence += 1;
    const task: ConnectTask = {
      attemptId: this.connectAttemptSequence,
      abortController: new AbortController(),
      phase: 'preparing',
      promise: Promise.resolve(),
    };
    this.activeConnectTasks.set(id, task);
    task.promise = this.runTask(id, task, () =>
      this.connectInternal(id, withRetry, options, checkCache, task),
    );
    return task.promise;
  }

  /** A task that is being cancelled stays listed until `stopConnect` has cleaned up behind it. */
  private async runTask(id: string, task: ConnectTask, run: () => Promise<void>): Promise<void> {
    const startedAt = Date.now();
    try {
      await run();
    } catch (error) {
      throw this.state.nameFailure(error, 'CONNECT_FAILED');
    } finally {
      if (task.phase !== 'cancelling') {
        task.phase = 'settled';
        this.activeConnectTasks.delete(id);
      }
      const { attemptId } = task;
      this.logger.debug('connect task settled', { peripheralId: id, attemptId, ms: Date.now() - startedAt });
    }
  }

  private async connectInternal(
    id: string,
    withRetry: boolean,
    options: ConnectOptions,
    checkCache: boolean,
    task: ConnectTask,
  ): Promise<void> {
    const { signal } = task.abortController;
    if (checkCache) {
      const isKnown = await this.scan.checkPeripheralInCache(id, CACHE_CHECK_MS, signal);
      this.adapter.throwIfConnectAborted(signal);
      if (!isKnown) BleError.throw('PERIPHERAL_NOT_FOUND', `Peripheral ${id} not found in cache after scan`);
    }
    this.adapter.throwIfConnectAborted(signal);
    const connectNatively = () => this.adapter.connect(id, signal);
    if (withRetry) {
      const { fn = connectNatively, maxRetries = 2, retryInterval = 500, tag = 'connect' } = options;
      const attempt = (index: number) => this.runNativeConnectAttempt(task, () => fn(index));
      await retry({ fn: attempt, maxRetries, retryInterval, tag, signal });
    } else {
      await this.runNativeConnectAttempt(task, connectNatively);
    }
    this.adapter.throwIfConnectAborted(signal);
    this.logger.debug('connect done', id);
    await this.finalizeConnectedPeripheral(id);
  }

  private async runNativeConnectAttempt(task: ConnectTask, attempt: () => Promise<unknown>): Promise<void> {
    task.phase = 'connecting';
    try {
      await attempt();
    } catch (error) {
      if (!task.abortController.signal.aborted) task.phase = 'preparing';
      throw error;
    }
  }

  private async finalizeConnectedPeripheral(id: string): Promise<void> {
    this.peripheral.updatePeripheralToConnected(id);
    const connected = this.peripheral.getPeripheral(id);
    if (!connected) {
      this.logger.warn('connected peripheral missing from cache, disconnect native peripheral', id);
      await this.dropNativeLink(id, 'disconnect peripheral missing from cache failed');
      BleError.throw('PERIPHERAL_NOT_FOUND', `Peripheral ${id} missing from cache after connect`);
    }
    this.state.bleState = 'connected';
    this.event.emit(BleEvent.connect, connected);
  }

  /** Whether a native connection to the peripheral is somebody's doing, and not a surprise. */
  isConnectEventExpected(id: string): boolean {
    const task = this.activeConnectTasks.get(id);
    return task?.phase === 'connecting' && !task.abortController.signal.aborted;
  }

  async stopConnect(): Promise<void> {
    const cancellations = [...this.activeConnectTasks].map(([id, task]) => {
      task.cancellation ??= this.cancelTask(id, task);
      return task.cancellation;
    });
    await Promise.all(cancellations);
  }

  private async cancelTask(id: string, task: ConnectTask): Promise<void> {
    const wasConnecting = task.phase === 'connecting';
    task.phase = 'cancelling';
    task.abortController.abort();
    await task.promise.catch(() => {});
    if (wasConnecting) await this.dropNativeLink(id, 'disconnect peripheral after cancelled connect failed');
    if (this.activeConnectTasks.get(id) === task) this.activeConnectTasks.delete(id);
  }

  private async dropNativeLink(id: string, failure: string): Promise<void> {
    await this.adapter.disconnect(id, true).catch((error) => this.logger.warn(failure, error));
  }

  /** With `silent`, the listeners of `disconnect` hear nothing of this one. */
  async disconnect(id: string, silent = false, force?: boolean): Promise<void> {
    if (!id) throw 'invalid peripheral id';
    const muteThisOne: EmitInterceptor = (event, peripheral) =>
      !(event === BleEvent.disconnect && (peripheral as BlePeripheral).id === id);
    if (silent) this.event.addEmitInterceptorOnce(muteThisOne);
    this.logger.debug('disconnect', { peripheralId: id, silent });
    try {
      await this.adapter.disconnect(id, force);
    } finally {
      // The event has come by now, if there is one: a later disconnection is not ours to hide.
      this.event.removeEmitInterceptor(muteThisOne);
    }
  }

  /** Connects the peripheral if need be; another one that is in use has to go first. */
  async checkConnect(id: string, withRetry?: boolean): Promise<void> {
    const record = this.peripheral.getPeripheral(id);
    const current = this.peripheral.getCurrentConnectedPeripheral();
    // What names no peripheral from now on is meant for this one.
    if (record?.connected) this.peripheral.setCurrentConnectedPeripheral(record);
    if (current?.connected && current.id !== id) await this.disconnect(current.id, true, true);
    // An attempt that is being called off would take this one with it.
    await this.activeConnectTasks.get(id)?.cancellation;
    if (!record?.connected) await this.connect(id, withRetry);
    else if (record.isSpent) await this.renewal.renew(id);
  }

  /** Whether a peripheral that is disconnected will be back in a moment. */
  isRenewing(id: string): boolean {
    return this.renewal.isUnderWay(id);
  }

  /**
   * Ends all other connections without a word, and all there are without an id: what is meant for this peripheral must
   * reach no other. What still runs for a lost one ends, too: it would connect that one again, in place of this.
   */
  async disconnectOthers(id?: string): Promise<void> {
    const isOther = (one: string) => one !== id;
    this.event.emit(BleEvent.release, isOther);
    for (const linked of await this.getLinkedPeripherals()) {
      if (isOther(linked.id)) await this.disconnectSilently(linked.id, 'disconnect other peripheral failed');
    }
  }

  connectBySn(sn: string, options?: ConnectBySnOptions): Promise<BlePeripheral> {
    return this.snConnector.connect(sn, options);
  }

  stopConnectBySn(): Promise<void> {
    return this.snConnector.stop();
  }

  disconnectAbortedConnection(id: string): Promise<void> {
    return this.disconnectSilently(id, 'disconnect peripheral after connectBySn abort failed');
  }

  private async disconnectSilently(id: string, failure: string): Promise<void> {
    await this.disconnect(id, true).catch((error) => this.logger.warn(failure, error));
  }

  /** Whom the app is connected with, as the phone has it: scans drop the records of those that are not in use. */
  async getLinkedPeripherals(serviceUUIDs: string[] = []): Promise<BlePeripheral[]> {
    const records = await this.adapter.getConnectedPeripherals(serviceUUIDs);
    return records.map((record) => {
      const known = this.peripheral.getPeripheral(record.id) ?? this.peripheral.transformPeripheral(record);
      this.peripheral.setPeripheral(known);
      return known;
    });
  }

  /** The maker's peripherals that are connected and ready to use, the earliest connected first. */
  async getConnectedPeripherals(serviceUUIDs?: string[]): Promise<BlePeripheral[]> {
    const linked = await this.getLinkedPeripherals(serviceUUIDs);
    return linked
      .filter((known) => this.peripheral.isValidPeripheral(known) && known.getServiced)
      .sort((a, b) => (a.connectedTime ?? 0) - (b.connectedTime ?? 0));
  }

  bondPeripheral(id: string, pinCode = this.config.pinCode): Promise<void> {
    return this.bonding.bond(id, pinCode);
  }

  unbondPeripheral(id: string): Promise<void> {
    return this.bonding.unbond(id);
  }
}
