import { BleError } from '@/ble/ble-error';
import type { EventEmitter } from '@/core/helpers/event-emitter';
import type { ChildLogger, RootLogger } from '@/core/log/create-logger';
import type { TslInfo } from '@/domain/device/tsl-info';
import { normalizeOptionalString } from '@/domain/validation/optional-string';
import { ActionManager, type BoundAction } from './actions/action-manager';
import { ReadinessInvalidatedError } from './actions/action-readiness-manager';
import type { BleActionApi } from './actions/ble-action-api';
import type { DeviceUpgradeOptions } from './actions/ble-device-upgrade-action';
import type { TransmissionTestResult } from './actions/ble-transmission-test-action';
import type { WiFiScanResult } from './actions/ble-wifi-scan-action';
import type { ActionArguments, ActionResult, DeviceActionName } from './actions/device-actions';
import type { DeviceReadResult } from './actions/device-read-result';
import type { IPSOResponse } from './codec/ipso-message';
import type { DeviceManagerConfig } from './device-manager-config';
import type { DeviceManagerContext } from './device-manager-context';
import { DeviceManagerError } from './device-manager-error';

type ConfigEvents = { ConfigChange: [partial: Partial<DeviceManagerConfig>] };

/** Operations on the connected device. Callers must run only one at a time. */
export class DeviceManager {
  private readonly logger: ChildLogger;
  private readonly eventEmitter: EventEmitter<ConfigEvents>;

  constructor(
    readonly context: DeviceManagerContext,
    Emitter: typeof EventEmitter,
    logger: RootLogger,
    readonly actionApi: BleActionApi,
  ) {
    this.logger = logger.extend('DeviceManager');
    this.eventEmitter = new Emitter<ConfigEvents>();
    actionApi.setDeviceResourceContextReadHandler((peripheralId) => this.readDevice(peripheralId));
  }

  /** Reads all data of the device. Later operations on the same connection then skip their own initial read. */
  read(peripheralId?: string): Promise<DeviceReadResult> {
    const { bleManager } = this.actionApi;
    const id = normalizeOptionalString(peripheralId) ?? bleManager.getCurrentConnectedPeripheral()?.id;
    const read = this.readDevice(id);
    if (id) this.actionApi.registerDeviceResourceContextRead(id, read);
    return read;
  }

  readDevice(peripheralId?: string): Promise<DeviceReadResult> {
    return this.executeAction('BleReadIPSOData', normalizeOptionalString(peripheralId));
  }

  /** Reads the device once per connection. Encoding settings requires the resource table that this determines. */
  async ensureDeviceRead(): Promise<void> {
    if (!this.actionApi.bleManager.getCurrentConnectedPeripheral())
      BleError.throw('NOT_CONNECTED_PERIPHERAL');
    return this.prepare(() => this.actionApi.ensureDeviceResourceContextReady());
  }

  query(queryKeys: readonly string[]): Promise<DeviceReadResult> {
    return this.executeAction('BleQueryIPSOData', { queryKeys });
  }

  /** Takes `info` and `data` of the result of `IPSODataCodec.setInfo`. */
  write(writeTslInfo: TslInfo, ipsoData: readonly (readonly number[])[]): Promise<number[]> {
    return this.executeAction('BleWriteIPSOData', writeTslInfo, ipsoData);
  }

  auth(password: string, label?: unknown, peripheralId?: string): Promise<IPSOResponse> {
    return this.executeAction('BleAuth', password, label, normalizeOptionalString(peripheralId));
  }

  reset(): Promise<void> {
    return this.executeAction('BleReset');
  }

  restart(): Promise<void> {
    return this.executeAction('BleReboot');
  }

  refreshScreen(): Promise<void> {
    return this.executeAction('BleScreenRefresh');
  }

  reloadWiFi(): Promise<void> {
    return this.executeAction('BleWiFiReload');
  }

  reloadMqtt(): Promise<void> {
    return this.executeAction('BleMqttReload');
  }

  reloadLoRaWAN(peripheralId?: string): Promise<void> {
    return this.executeAction('BleLoRaWANReload', normalizeOptionalString(peripheralId));
  }

  scanWiFi(peripheralId?: string): Promise<WiFiScanResult> {
    return this.executeAction('BleWiFiScan', normalizeOptionalString(peripheralId));
  }

  transmissionTest(): Promise<TransmissionTestResult> {
    return this.executeAction('BleTransmissionTest');
  }

  upgradeDevice(options: DeviceUpgradeOptions): Promise<void> {
    return this.executeAction('BleDeviceUpgrade', options);
  }

  async executeAction<Name extends DeviceActionName>(
    name: Name,
    ...args: ActionArguments<Name>
  ): Promise<ActionResult<Name>> {
    try {
      const action = this.getAction(name, ...args);
      if (!action) return this.refuse(name, 'not found');
      if (!(await action.canExecute())) return this.refuse(name, 'can not execute');
      await this.prepare(async () => action.prepare?.());
      return (await action.execute()) as ActionResult<Name>;
    } catch (error) {
      return this.handleError(error);
    }
  }

  /** Repeats the preparation once if the device reconnected during the initial read, which invalidates the data. */
  private async prepare(work: () => Promise<void>, mayRepeat = true): Promise<void> {
    try {
      await work();
    } catch (error) {
      if (!(error instanceof ReadinessInvalidatedError)) throw error;
      if (!mayRepeat) BleError.throw('NOT_CONNECTED_PERIPHERAL', error);
      await this.prepare(work, false);
    }
  }

  getAction(name: string, ...args: unknown[]): BoundAction | undefined {
    return ActionManager.getActionWithParams(name, this.actionApi, ...args);
  }

  private refuse(name: string, reason: string): never {
    this.logger.debug(`action ${name} ${reason}`);
    throw new Error(`action ${reason}`);
  }

  /** Throws an error object even for a plain string, with which some of the lower layers reject. */
  async handleError(error: unknown): Promise<never> {
    if (error instanceof DeviceManagerError) throw error;
    const status = (error as { status?: unknown } | null | undefined)?.status;
    if (status === 'password_error' || error === 'password_error') {
      throw DeviceManagerError.create('PASSWORD_ERROR');
    }
    if (status === 'password_error_many_times') {
      throw DeviceManagerError.create('PASSWORD_ERROR_MANY_TIMES', error);
    }
    throw typeof error === 'string' ? new Error(error) : error;
  }

  get config(): DeviceManagerConfig {
    return this.context.getConfig();
  }

  getMode(): DeviceManagerConfig['mode'] {
    return this.config.mode;
  }

  // Arrow functions, because these three are also passed as callbacks.

  readonly setConfig = (partial: Partial<DeviceManagerConfig>): void => {
    this.context.setConfig(partial);
    this.eventEmitter.emit('ConfigChange', partial);
  };

  readonly subscribeConfig = (listener: (partial: Partial<DeviceManagerConfig>) => void): (() => void) => {
    this.eventEmitter.on('ConfigChange', listener);
    return () => this.eventEmitter.off('ConfigChange', listener);
  };

  /** Returns the same object until the configuration changes. */
  readonly getConfigSnapshot = (): DeviceManagerConfig => this.config;
}
