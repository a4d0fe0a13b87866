import type { ChildLogger, RootLogger } from '@/core/log/create-logger';
import type { RadioState } from '@/platform/ble-radio';
import { BleError, type BleErrorName, isRecoverableBleConnectionError } from '../ble-error';
import type { NativeAdapter } from './native-adapter';

/** "connected" and "disconnect" are the app's own: Bluetooth is on, and a device is connected or none is. */
export type BleAdapterState = 'uninitialized' | RadioState | 'connected' | 'disconnect';

export function isGoingOff(state: BleAdapterState): boolean {
  return state === 'turning_off' || state === 'off';
}

export class BleStateManager {
  bleState: BleAdapterState = 'uninitialized';
  isScanning = false;
  /** Whether the present scan was told to stop: otherwise the end of a stopped scan is that of an earlier one. */
  isScanStopping = false;
  readonly abortController = new Map<string, AbortController>();
  /** Phones on which bonding does more harm than good. */
  readonly specialModel = ['PLR-AL50', 'CLK-AN00', 'ALN-AL00'];
  private readonly adapter: NativeAdapter;
  private readonly logger: ChildLogger;

  constructor(adapter: NativeAdapter, logger: RootLogger) {
    this.adapter = adapter;
    this.logger = logger.extend('BleStateManager');
  }

  /** Refuses only where an exchange is impossible; in any other state it may as well be tried. */
  async checkBleState(): Promise<true> {
    if (this.bleState === 'unauthorized') BleError.throw('PERMISSION_NOT_GRANTED');
    if (this.bleState === 'off') BleError.throw('BLE_NOT_ENABLED');
    if (this.bleState === 'uninitialized') this.logger.debug('bleState is uninitialized');
    return true;
  }

  /**
   * Users read the messages of failures, and the Bluetooth library, which fails with plain texts, and the time
   * limits have English ones only: those become the cause of an error in the user's language. Every other
   * failure stays as it is.
   */
  nameFailure(error: unknown, name: BleErrorName): unknown {
    const isForeign = typeof error === 'string' || isRecoverableBleConnectionError(error);
    if (error instanceof BleError || !isForeign) return error;
    return BleError.create(isGoingOff(this.bleState) ? 'BLE_NOT_ENABLED' : name, error);
  }

  async enableBluetooth(): Promise<void> {
    this.logger.debug('enable bluetooth');
    await this.adapter.enableBluetooth();
  }

  getAbortController(key: string): AbortController | undefined {
    return this.abortController.get(key);
  }

  setAbortController(key: string, controller: AbortController): void {
    this.abortController.set(key, controller);
  }

  deleteAbortController(key: string): void {
    this.abortController.delete(key);
  }
}
