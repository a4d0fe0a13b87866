import { BleManager } from '@/device-ops/wiring';
import { type BleStateOptions, useBleStateOf } from './use-ble-state-of';

/** Starts the phone's Bluetooth for a screen, and tells what to show while it cannot be used. */
export function useBleState(options?: BleStateOptions) {
  return useBleStateOf(BleManager, options);
}
