import type { ChildLogger, RootLogger } from '@/core/log/create-logger';
import type { RadioState } from '@/platform/ble-radio';
import { BleError } from '../ble-error';
import type { NativeAdapter } from './native-adapter';

/** The app itself sets "connected" and "disconnect": Bluetooth is on, with or without a connected device. */
export type BleAdapterState = 'uninitialized' | RadioState | 'connected' | 'disconnect';

export function isGoingOff(state: BleAdapterState): boolean {
  return state === 'turning_off' || state === 'off';
}

export class BleStateManager {
  bleState: BleAdapterState = 'uninitialized';
  isScanning = false;
  /** Whether the current scan should go on. A "stopped" event then belongs to an earlier scan. */
  isScanWanted = false;
  readonly abortController = new Map<string, AbortController>();
  /** Phone models that handle bonding badly: the app doesn't bond on them. */
  readonly specialModel = ['PLR-AL50', 'CLK-AN00', 'ALN-AL00'];
  private readonly logger: ChildLogger;

  constructor(
    private readonly adapter: NativeAdapter,
    logger: RootLogger,
  ) {
    this.logger = logger.extend('BleStateManager');
  }

  /** Rejects only when an exchange is impossible. In any other state, it may succeed. */
  async checkBleState(): Promise<true> {
    if (this.bleState === 'unauthorized') BleError.throw('PERMISSION_NOT_GRANTED');
    if (this.bleState === 'off') BleError.throw('BLE_NOT_ENABLED');
    if (this.bleState === 'uninitialized') this.logger.debug('bleState is uninitialized');
    return true;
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
