import { type BleStateOptions, useBleStateOf } from '@/ble/use-ble-state-of';
import { BleManager } from '../wiring';

/** Starts the phone's Bluetooth for a screen, and tells what to show while it cannot be used. */
export function useBleState(options?: BleStateOptions) {
  return useBleStateOf(BleManager, options);
}
